import { storyTemplate } from './storyTemplate';

/** A leader talks with a team member about a late report. */
export default storyTemplate({
  statement:
    'Você lidera uma equipe, e o relatório do Diego atrasou pela terceira vez. Conduza a conversa: cada escolha muda o que ele ouve e o que vocês combinam.',
  config: { enableLives: false, maxLives: 5, enableTimer: false, maxTimer: 60 },
  pictures: ['simulatorfeedback1', 'Feedback_Cena', '.png'],
  scenes: {
    antes: {
      title: 'Terça-feira, nove horas',
      text: 'O relatório do Diego acaba de chegar, um dia depois do combinado. Ele é bom no que faz. É a terceira semana seguida.',
      question: 'Como você começa?',
      choices: [
        ['Convido o Diego para conversar às 15h, a sós, e digo sobre o quê.', 'sala'],
        ['Vou até a mesa dele: “Atrasou de novo, hein?”', 'equipe'],
      ],
    },
    sala: {
      title: 'Quinze horas',
      text: 'Diego se senta na ponta da cadeira. “É sobre o relatório, né?”',
      question: 'O que você responde?',
      choices: [
        [
          '“É. Nas últimas três semanas ele chegou na terça, e Vendas fez a reunião sem os números.”',
          'motivo',
        ],
        ['“É. Você anda muito desorganizado.”', 'defesa'],
      ],
    },
    equipe: {
      title: 'Silêncio em volta',
      text: 'Os colegas olham para as próprias telas. Diego fica vermelho e não diz nada.',
      question: 'Você percebe o clima. O que faz?',
      choices: [
        ['“Desculpe, aqui não é o lugar. Conversamos às 15h, só nós dois?”', 'sala'],
        ['Continuo: é bom que todos saibam que prazo é prazo.', 'defesa'],
      ],
    },
    motivo: {
      title: 'O outro lado',
      text: '“Os dados do estoque só chegam na segunda à noite. Eu fico até tarde e mesmo assim não dá tempo.”',
      question: 'Isso você não sabia. E agora?',
      choices: [
        ['“Obrigado por contar. O que ajudaria você a cumprir o prazo?”', 'acordo'],
        ['“Deixe comigo, eu falo com o pessoal do estoque.”', 'colo'],
      ],
    },
    defesa: {
      title: 'Braços cruzados',
      text: '“Desorganizado, eu? Eu saio daqui às nove da noite!” Ele olha para a porta.',
      question: 'Como você traz a conversa de volta?',
      choices: [
        [
          '“Fui injusto. O que eu vi foi o relatório chegar três vezes na terça. Como você vê isso?”',
          'motivo',
        ],
        ['“Não quero desculpas, quero o relatório na segunda.”', 'fim'],
      ],
    },
    acordo: {
      title: 'Uma ideia do Diego',
      text: '“Se o estoque mandar uma prévia na sexta, eu entrego na segunda ao meio-dia e só ajusto o final depois.”',
      question: 'Como você encerra?',
      choices: [
        ['Anotamos quem faz o quê e marcamos dez minutos daqui a duas semanas.', 'fim'],
        ['“Ótimo, conto com você!”', 'fim'],
      ],
    },
    colo: {
      title: 'Mais um item na sua lista',
      text: 'Diego agradece e se levanta. O problema agora é seu, e ele não disse o que pode fazer diferente.',
      question: 'Ele está na porta. O que você faz?',
      choices: [
        ['“Espere. Quero montar essa solução com você. O que você proporia?”', 'acordo'],
        ['Deixo assim e escrevo para o estoque mais tarde.', 'fim'],
      ],
    },
    fim: {
      title: 'Parabéns, você chegou ao fim!',
      text: 'Um bom feedback fala de fatos, escuta o outro lado e termina em um combinado. Na próxima tela você vê o seu resultado.',
    },
  },
});

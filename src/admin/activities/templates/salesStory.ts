import { storyTemplate } from './storyTemplate';

/** A restaurant owner is interested in a product but has objections. */
export default storyTemplate({
  statement:
    'Cláudia tem um restaurante de bairro e pensa em comprar uma lavadora de louças. Ela tem dúvidas, pouco tempo e já ouviu muitos vendedores. Conduza a visita.',
  config: { enableLives: false, maxLives: 5, enableTimer: false, maxTimer: 60 },
  pictures: ['simulatorsales1', 'Argumentacao_Cena', '.png'],
  scenes: {
    visita: {
      title: 'Dez minutos',
      text: 'Cláudia recebe você entre as mesas ainda por arrumar. “Pode falar, mas o almoço começa daqui a pouco.”',
      question: 'Como você usa esse tempo?',
      choices: [
        ['“Então começo perguntando: como vocês lavam a louça hoje?”', 'pia'],
        ['Abro o catálogo e mostro os modelos.', 'catalogo'],
      ],
    },
    pia: {
      title: 'A pia cheia',
      text: '“Dois funcionários só na pia. E toda semana quebra copo.” Ela mostra a pilha atrás do balcão.',
      question: 'O que você pergunta ou diz?',
      choices: [
        ['“Quanto isso custa por mês, mais ou menos?”', 'contas'],
        ['“A nossa máquina acaba com esse problema.”', 'duvida'],
      ],
    },
    catalogo: {
      title: 'Os olhos no relógio',
      text: 'Ela vira três páginas de uma vez. “Para mim são todas iguais.”',
      question: 'O que você faz?',
      choices: [
        ['Fecho o catálogo: “O que mais incomoda na louça hoje?”', 'pia'],
        ['Mostro o modelo mais completo.', 'duvida'],
      ],
    },
    contas: {
      title: 'As contas no guardanapo',
      text: 'Horas, copos, água quente. Ela soma e assobia: “Dois mil e quatrocentos por mês. Nunca tinha juntado tudo.”',
      question: 'Qual é o seu próximo passo?',
      choices: [
        ['Mostro, com os números dela, quanto a máquina devolve por mês.', 'preco'],
        ['Digo logo o preço da máquina.', 'susto'],
      ],
    },
    duvida: {
      title: '“Todo vendedor diz isso”',
      text: 'Ela sorri, mas cruza os braços.',
      question: 'Como você ganha a confiança dela?',
      choices: [
        ['“A padaria da esquina usa uma há um ano. Quer perguntar a eles?”', 'preco'],
        ['“Pode confiar, eu garanto.”', 'susto'],
      ],
    },
    preco: {
      title: '“Gostei, mas está caro”',
      text: 'Ela olha de novo para o guardanapo. “É muito dinheiro de uma vez.”',
      question: 'O que você responde?',
      choices: [
        ['“Caro em relação a quê? Quero entender o que pesa.”', 'medo'],
        ['“Faço dez por cento de desconto.”', 'pensar'],
      ],
    },
    susto: {
      title: 'O número sozinho',
      text: '“Tudo isso?” Ela dá um passo para trás. Sem as contas dela ao lado, o preço parece enorme.',
      question: 'Como você continua?',
      choices: [
        ['“Vamos comparar com o que a louça já custa hoje?”', 'preco'],
        ['“Dá para parcelar em doze vezes.”', 'pensar'],
      ],
    },
    medo: {
      title: 'O que preocupa de verdade',
      text: '“E se ela quebrar num sábado à noite, com a casa cheia?”',
      question: 'O que você diz?',
      choices: [
        ['“O contrato prevê um técnico em quatro horas, também no sábado. Está nesta cláusula.”', 'teste'],
        ['“Essas máquinas quase nunca quebram.”', 'pensar'],
      ],
    },
    pensar: {
      title: '“Preciso pensar”',
      text: '“Deixe o folheto que eu ligo.” Ela já está arrumando os talheres.',
      question: 'Como você se despede, ou não?',
      choices: [
        ['“Claro. Só para eu ajudar: o que falta para você decidir?”', 'medo'],
        ['“Está bem, fico no aguardo.”', 'fim'],
      ],
    },
    teste: {
      title: 'Quase lá',
      text: '“Se eu pudesse ver funcionando aqui, com a minha louça, eu fechava.”',
      question: 'O que você propõe?',
      choices: [
        ['Uma semana de teste a partir de quinta, contando as horas e os copos.', 'fim'],
        ['Assinar hoje, para aproveitar a condição.', 'fim'],
      ],
    },
    fim: {
      title: 'Parabéns, você chegou ao fim!',
      text: 'Quem pergunta antes de argumentar responde à dúvida certa. Na próxima tela você vê o resultado da sua visita.',
    },
  },
});

import { storyTemplate } from './storyTemplate';

/** A customer complains about a purchase. */
export default storyTemplate({
  statement:
    'Um cliente volta à loja com um problema e pouca paciência. Você está no balcão: escute, escolha o que dizer e veja aonde cada resposta leva. São dois minutos no relógio.',
  config: { enableLives: true, maxLives: 5, enableTimer: true, maxTimer: '120' },
  pictures: ['simulatorcustomerservice1', 'Cena', '.jpg'],
  scenes: {
    balcao: {
      title: 'A caixa no balcão',
      text: 'Seu Antônio põe a caixa no balcão com força. “Comprei este liquidificador sábado. Na segunda vitamina, parou!”',
      question: 'O que você diz primeiro?',
      choices: [
        ['“Que chato, seu Antônio. Me conta o que aconteceu?”', 'relato'],
        ['“O senhor trouxe a nota fiscal?”', 'irritado'],
      ],
    },
    relato: {
      title: 'Ele conta a história',
      text: 'A voz baixa um pouco. “Era para a minha neta, que toma vitamina antes da escola. Hoje ela saiu sem.”',
      question: 'Como você continua?',
      choices: [
        ['“Entendi: ela precisa dele amanhã cedo. Vamos resolver isso hoje.”', 'opcoes'],
        ['“Com defeito, o caminho é a assistência técnica.”', 'descrente'],
      ],
    },
    irritado: {
      title: 'A fila escuta',
      text: '“Nota? Eu venho aqui há dez anos e você me pede nota?” Duas pessoas na fila levantam os olhos.',
      question: 'E agora?',
      choices: [
        ['“O senhor tem razão, comecei mal. O que houve com o aparelho?”', 'relato'],
        ['“Sem a nota eu não consigo fazer nada.”', 'descrente'],
      ],
    },
    opcoes: {
      title: 'O que dá para fazer',
      text: 'O defeito está coberto: a loja pode trocar o aparelho na hora, se houver outro no estoque.',
      question: 'O que você faz?',
      choices: [
        ['Confiro o estoque e só então ofereço a troca.', 'troca'],
        ['Prometo a troca e vou buscar o aparelho.', 'semEstoque'],
      ],
    },
    descrente: {
      title: '“Então ninguém resolve?”',
      text: 'Ele começa a fechar a caixa. “Trinta dias na assistência. Já sei como é.”',
      question: 'Ele está indo embora. O que você diz?',
      choices: [
        ['“Espere, por favor. Deixe eu ver o que consigo fazer aqui na loja.”', 'opcoes'],
        ['“Infelizmente são as regras.”', 'fim'],
      ],
    },
    troca: {
      title: 'Um aparelho novo',
      text: 'Há um no estoque. Você o traz, e seu Antônio sorri pela primeira vez.',
      question: 'Como você entrega?',
      choices: [
        ['Ligo o aparelho com ele no balcão e deixo meu nome, se precisar.', 'fim'],
        ['Entrego a caixa fechada e chamo o próximo.', 'fim'],
      ],
    },
    semEstoque: {
      title: 'Prateleira vazia',
      text: 'O último foi vendido de manhã. No balcão, seu Antônio já guardou o aparelho antigo.',
      question: 'O que você diz a ele?',
      choices: [
        ['“Prometi antes de conferir, desculpe. A outra loja tem um, e ele chega hoje.”', 'troca'],
        ['“Acabou. O senhor pode voltar na semana que vem?”', 'fim'],
      ],
    },
    fim: {
      title: 'Parabéns, você chegou ao fim!',
      text: 'Quem se sente ouvido espera com mais calma e volta. Na próxima tela você vê o resultado do seu atendimento.',
    },
  },
});

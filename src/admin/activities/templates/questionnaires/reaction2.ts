/*
 * Supplies a reaction questionnaire that also covers the room and equipment: five statements at
 * orders 0 to 4, then an open question at order 5.
 */
import { reaction } from './questions';

export default reaction(
  [
    'Os temas do treinamento são relevantes para as minhas atividades.',
    'Depois do treinamento, me sinto preparado para aplicar o que aprendi.',
    'A pessoa que conduziu o treinamento domina o assunto e respondeu bem às dúvidas.',
    'O local, os equipamentos e os horários ajudaram a aprender.',
    'De modo geral, estou satisfeito com o treinamento.',
  ],
  'O que funcionou bem e o que podemos melhorar na próxima turma?',
);

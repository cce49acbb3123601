/*
 * Supplies a reaction questionnaire for online training: five statements rated from 1 to 5, with
 * one about the platform, sound and picture, then an open question at order 5.
 */
import { reaction } from './questions';

export default reaction(
  [
    'Os temas do treinamento são relevantes para as minhas atividades.',
    'Depois do treinamento, me sinto preparado para aplicar o que aprendi.',
    'A pessoa que conduziu o treinamento explicou bem e manteve o grupo envolvido, mesmo a distância.',
    'A plataforma foi fácil de usar, e o som e a imagem chegaram bem.',
    'De modo geral, estou satisfeito com o treinamento.',
  ],
  'O que funcionou bem e o que podemos melhorar nos próximos treinamentos on-line?',
);

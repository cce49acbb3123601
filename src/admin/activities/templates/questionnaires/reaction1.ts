/*
 * Supplies a short reaction questionnaire: three statements rated from 1 to 5, then one open
 * question.
 */
import { reaction } from './questions';

export default reaction(
  [
    'O conteúdo do treinamento é útil para o meu trabalho.',
    'As explicações foram claras e fáceis de acompanhar.',
    'Eu recomendaria este treinamento a um colega.',
  ],
  'O que você gostaria de comentar ou sugerir sobre o treinamento?',
);

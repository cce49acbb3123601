/*
 * Hands newLearning the company's activities, its blog and the learning data written out here.
 * Keys listed after the blog spread win over blog keys of the same name. Duels are dated by their
 * place in the list: index 0 gives 30 days before now and index 1 gives 30 - 27 = 3 days, while a
 * third would get 30 - 54 and land 24 days in the future. Environments, rounds and users are bare
 * numbers, so renumbering them elsewhere has to be repeated here.
 */
import { subDays } from 'date-fns';
import { type Learning, newLearning } from '../../world/learning';
import { demoAchievement } from '../achievements';
import { demoBoard } from '../board';
import { demoQuestionGroup } from '../questionGroups';
import { demoSkills } from '../skills';
import { velozBlog } from './blog';
import { VELOZ_ACTIVITIES } from './content';

/**
 * Has to match the user_id in people.ts. This person is exempt from round 4010209 and is the
 * challenged side of both duels, which use other rounds.
 */
const RAFAEL = 301;
/**
 * Also a user_id from people.ts. Being the challenger in both duels keeps the two sides of each
 * duel different people.
 */
const NOAH = 305;

/** Exemptions, duels, achievements and other learning data of the company. */
export const velozLearning = (now: Date): Learning =>
  newLearning({
    activities: VELOZ_ACTIVITIES,
    ...velozBlog(now),
    exemptions: [{ round_exemption_id: 1, round_id: 4010209, user_id: RAFAEL, start_date: '', end_date: '' }],
    duels: [
      { challenge_id: 1, round_id: 4010201, challenger_id: NOAH, challenged_id: RAFAEL },
      { challenge_id: 2, round_id: 4010202, challenger_id: NOAH, challenged_id: RAFAEL },
    ].map((duel, index) => ({ ...duel, registration_date: subDays(now, 30 - index * 27).toISOString() })),
    // A question board on which nobody has asked anything yet.
    board: demoBoard(
      {
        types: [['Dúvida', 'Question', 'Duda']],
        subjects: [{ names: ['Estrada', 'Road', 'Carretera'] }, { names: ['Carga', 'Freight', 'Carga'] }],
        questions: [],
      },
      now,
    ),
    question_groups: [
      demoQuestionGroup(11, 'Estrada', 'Road', 'Carretera'),
      demoQuestionGroup(12, 'Carga', 'Freight', 'Carga'),
    ],
    skills: demoSkills(21, [
      ['Direção defensiva', 'Antecipa o que os outros fazem na estrada.'],
      ['Cuidado com a carga', 'Entrega tudo inteiro.'],
      ['Contato com o cliente', 'Deixa quem recebe melhor do que encontrou.'],
    ]),
    achievements: [
      demoAchievement(11, 401, {
        name: 'Chave na ignição',
        description: 'Concluiu o primeiro módulo de Direção segura.',
        criteria_id: 'total_rodadas_concluidas',
        value: '1',
      }),
      demoAchievement(12, 401, {
        name: 'Meio tanque',
        description: 'Juntou 500 pontos em Direção segura.',
        criteria_id: 'total_pontos_adquiridos',
        value: '500',
      }),
      demoAchievement(13, 403, {
        name: 'Da casa',
        description: 'Concluiu dois módulos de Boas-vindas à Veloz.',
        criteria_id: 'total_rodadas_concluidas',
        value: '2',
      }),
      demoAchievement(4, 401, {
        name: 'Sangue-frio',
        description: 'Passou em Reação em três minutos.',
        criteria_id: 'rodada_finalizada_pontuacao_estipulada_adquirida',
        round_id: 4010205,
        value: '70',
      }),
      demoAchievement(5, 401, {
        name: 'Mil quilômetros',
        description: 'Concluiu oito módulos de Direção segura.',
        criteria_id: 'total_rodadas_concluidas',
        value: '8',
      }),
    ],
  });

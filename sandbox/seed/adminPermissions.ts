/*
 * Holds the Portuguese name and description of each administrator permission, looked up by
 * permission id. The table is plain data, built once when the module loads, with a small helper
 * making each pair. Its type ties it to the `PermissionId` union: a permission added there without
 * an entry here fails type checking, and so does an entry whose key isn't in the union. Several
 * descriptions end with "não abre nenhuma tela", which tells the reader that the permission opens
 * no screen, so that wording has to change if such a permission ever gets one.
 */
import type { PermissionId } from '../../src/data/permissionEditorCommands';

/**
 * The name comes first, then the description. Both are plain strings, so swapped arguments still
 * compile and only show up as wrong text. For example, `row('Ver gráficos', 'Página inicial com
 * gráficos')` gives an object whose name is "Ver gráficos" and whose description is the longer
 * text.
 */
const row = (name: string, description: string) => ({ name, description });

/** Names and descriptions of the permissions, as the service sends them. */
export const PERMISSION_TEXTS: Record<PermissionId, { name: string; description: string }> = {
  AccessKeyManagement: row(
    'Gerenciar chaves de acesso',
    'Chaves com que outros sistemas acessam a plataforma; não abre nenhuma tela',
  ),
  AchievementManagement: row('Gerenciar conquistas', 'Criar, editar e excluir conquistas'),
  AcknowledgementManagement: row('Moderar reconhecimentos', 'Aprovar ou recusar reconhecimentos'),
  ActivityManagement: row('Gerenciar atividades', 'Criar, editar e excluir atividades'),
  AppManagement: row('Gerenciar chaves de cadastro', 'Cadastro a partir de outros sites'),
  AttemptManagement: row(
    'Gerenciar tentativas',
    'Corrigir e excluir tentativas dos módulos, e atribuir pontos',
  ),
  ChartReport: row('Ver gráficos', 'Página inicial com gráficos'),
  ConfigurationManagement: row('Gerenciar configurações', 'Configurações da empresa'),
  ExemptionManagement: row('Gerenciar dispensas', 'Dispensar usuários de módulos'),
  ExportView: row('Exportar relatórios', 'Ver e exportar relatórios'),
  CertificateManagement: row('Gerenciar certificados', 'Criar, editar e imprimir certificados'),
  GameManagement: row('Gerenciar ambientes', 'Ambientes, trilhas, módulos e o que faz parte deles'),
  GameRuleManagement: row('Gerenciar regras do jogo', 'Regras de pontos e moedas; não abre nenhuma tela'),
  GroupManagement: row('Gerenciar grupos', 'Criar, editar e excluir grupos'),
  ImportData: row('Importar dados', 'Importar planilhas e atualizar pontuações'),
  LogoManagement: row('Gerenciar aparência', 'Logotipo, cores e temas'),
  MyAccount: row('Minha conta', 'Dados da conta da empresa; não abre nenhuma tela'),
  MyAppsManagement: row('Gerenciar integrações', 'Serviços conectados à plataforma'),
  NotificationManagement: row('Gerenciar notificações', 'Criar e enviar notificações'),
  PermissionManagement: row('Gerenciar permissões', 'Criar, editar e excluir perfis de administrador'),
  ProfileManagement: row(
    'Gerenciar perfis de usuário',
    'Perfis dos usuários nas trilhas; não abre nenhuma tela',
  ),
  RecurrentRoundManagement: row(
    'Gerenciar módulos recorrentes',
    'Reconhecimentos, metas e feedbacks; não abre nenhuma tela',
  ),
  ReportManagement: row('Gerenciar relatórios', 'Ver relatórios e salvar filtros'),
  ScoreManagement: row('Gerenciar pontuação', 'Não abre nenhuma tela'),
  SystemEmailManagement: row('Gerenciar e-mails do sistema', 'Textos dos e-mails automáticos'),
  UserManagement: row('Gerenciar usuários', 'Criar, editar e excluir usuários'),
  UserManagementAdminProfile: row('Gerenciar administradores', 'Decidir quem é administrador'),
  AnalyticsView: row('Ver analytics', 'Painéis de acesso, participação e desempenho'),
  ItemStoreManagement: row('Gerenciar loja', 'Itens, preços e compras'),
  KordexActivityManagement: row(
    'Publicar atividades do Kordex',
    'Atividades feitas na ferramenta de autoria; não abre nenhuma tela',
  ),
};

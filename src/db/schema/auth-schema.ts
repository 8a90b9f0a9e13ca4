/*
 * Declares the account, staff and settings tables as plain data, which the helpers for fixed
 * schemas turn into SQL. `migrate` first creates missing tables, then adds missing columns, and
 * runs the index statements last, since these fail on a column that isn't there yet. They run
 * again on later calls too, so each has to cope with an index that already exists; the e-mail
 * index of `colaboradores` is therefore dropped right before it is created. `config_local` has to
 * keep two columns in this order, because `recoverDatabase` inserts into it without naming them.
 */
import type { Database } from 'better-sqlite3';
import { ensureColumns, type FixedSchema } from './fixed-schema.ts';

/** Offline logins and the machine's settings. */
export const AUTH_SCHEMA: FixedSchema = {
  tables: {
    usuarios: {
      id: 'TEXT PRIMARY KEY',
      nome_usuario: 'TEXT NOT NULL',
      senha_hash: 'TEXT',
      email: 'TEXT',
      nome: 'TEXT',
      sobrenome: 'TEXT',
      url_imagem_perfil: 'TEXT',
      papel: "TEXT NOT NULL DEFAULT 'Proprietario'",
      senha_fechamento_caixa: 'TEXT',
      ativo: 'INTEGER NOT NULL DEFAULT 1',
      motivo_bloqueio: 'TEXT',
      data_bloqueio: 'TEXT',
      criado_em: 'TEXT NOT NULL',
      atualizado_em: 'TEXT NOT NULL',
      token_permanente: 'TEXT',
      token_temporario: 'TEXT',
      excluido: 'INTEGER NOT NULL DEFAULT 0',
      ultima_empresa_login_id: 'TEXT',
      telefone: 'TEXT',
      cpf: 'TEXT',
      senha_salt: 'TEXT',
      device_id: 'TEXT',
      ultimo_login_em: 'TEXT',
      auth_mac: 'TEXT',
    },
    colaboradores: {
      id: 'TEXT PRIMARY KEY',
      usuario_id: 'TEXT NOT NULL',
      nome: 'TEXT NOT NULL',
      email: 'TEXT NOT NULL',
      senha: 'TEXT',
      senha_hash: 'TEXT',
      senha_salt: 'TEXT',
      device_id: 'TEXT',
      ativo: 'INTEGER NOT NULL DEFAULT 1',
      rua: 'TEXT',
      bairro: 'TEXT',
      cidade: 'TEXT',
      estado: 'TEXT',
      cep: 'TEXT',
      cpf: 'TEXT',
      url_imagem_perfil: 'TEXT',
      bloqueado: 'INTEGER NOT NULL DEFAULT 0',
      motivo_bloqueio: 'TEXT',
      data_bloqueio: 'TEXT',
      excluido: 'INTEGER NOT NULL DEFAULT 0',
      telefone: 'TEXT',
      comissao: 'REAL',
      salario: 'REAL',
      dia_pagamento_salario: 'INTEGER',
      pagamento_periodicidade: "TEXT NOT NULL DEFAULT 'mensal'",
      dia_da_semana: 'INTEGER',
      comissiona_servicos: 'INTEGER NOT NULL DEFAULT 1',
      comissiona_produtos: 'INTEGER NOT NULL DEFAULT 1',
      liberar_carteira: 'INTEGER NOT NULL DEFAULT 1',
      ultimo_login_em: 'TEXT',
      criado_em: 'TEXT',
      atualizado_em: 'TEXT',
      auth_mac: 'TEXT',
    },
    config_local: {
      chave: 'TEXT PRIMARY KEY',
      valor: 'TEXT',
    },
  },
  // Older files hold a unique index on the staff's e-mail, which several of them may share.
  indexes: `
    CREATE UNIQUE INDEX IF NOT EXISTS idx_usuarios_nome_usuario ON usuarios (nome_usuario);
    CREATE UNIQUE INDEX IF NOT EXISTS idx_usuarios_email ON usuarios (email);
    CREATE INDEX IF NOT EXISTS idx_usuarios_ultima_empresa_login ON usuarios (ultima_empresa_login_id);
    CREATE INDEX IF NOT EXISTS idx_colaboradores_usuario ON colaboradores (usuario_id);
    DROP INDEX IF EXISTS idx_colaboradores_email;
    CREATE INDEX idx_colaboradores_email ON colaboradores (email);
  `,
};

/**
 * Older files get their missing columns here, in a weaker form where needed: `criado_em` of
 * `usuarios` would be added as plain TEXT, as existing rows have no value for it, while `ativo`
 * keeps NOT NULL thanks to its default of 1.
 */
export function ensureAuthColumns(db: Database): void {
  ensureColumns(db, AUTH_SCHEMA);
}

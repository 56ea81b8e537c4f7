import { memo, useDeferredValue } from 'react'
import type { Ficha } from '../../../lib/fx/ficha.ts'
import { EFEITOS, fichaDe, resolverEfeito } from '../../../lib/fx/presets/index.ts'
import { useEdicao } from '../../../lib/perfil/useEdicao.ts'
import { onConfigChange, useConfig } from '../../../lib/preferencias/configuracao.ts'
import { EfeitoOpcao, SemEfeito } from '../../perfil/efeito/EfeitoOpcao.tsx'
import { PersonalizarEfeito } from './PersonalizarEfeito.tsx'
import { Prateleira } from './Prateleira.tsx'

const Opcao = memo(function Opcao({ ficha, ativo }: { ficha: Ficha; ativo: boolean }) {
  const mudarEfeito = useEdicao((e) => e.mudarEfeito)
  return <EfeitoOpcao efeito={ficha} ativo={ativo} onEscolher={() => mudarEfeito({ efeito: ficha.id })} />
})

export function Efeitos() {
  const efeito = useConfig((c) => resolverEfeito(c.efeito))
  const valores = useConfig((c) => c.efeitoOpcoes)
  const admin = useConfig((c) => c.account?.role === 'admin')
  const mudarEfeito = useEdicao((e) => e.mudarEfeito)
  const escolhido = fichaDe(efeito)
  // They lie below the window's edge, and come after the tab's first paint.
  const fichas = useDeferredValue(EFEITOS, [])
  return (
    <>
      <Prateleira rotulo="Efeito do perfil">
        <SemEfeito ativo={!efeito} onEscolher={() => onConfigChange({ efeito: '' })} />
        {fichas
          .filter(({ soAdmin }) => admin || !soAdmin)
          .map((ficha) => (
            <Opcao key={ficha.id} ficha={ficha} ativo={ficha === escolhido} />
          ))}
      </Prateleira>
      {escolhido && (
        <PersonalizarEfeito
          ficha={escolhido}
          valores={valores}
          onMudar={(efeitoOpcoes) => mudarEfeito({ efeitoOpcoes })}
        />
      )}
    </>
  )
}

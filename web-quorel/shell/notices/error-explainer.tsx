import { atom, useAtomValue } from "jotai"

export const errorExplainerAtom = atom(false)

export function ErrorExplainer() {
    if (!useAtomValue(errorExplainerAtom)) return null
    return (
        <div className="error-explainer-ui fixed bottom-8 left-20 z-progress w-fit">
            <div className="surface-float rounded-xl p-4" />
        </div>
    )
}

import { useAtom } from "jotai"
import { anilistLoginModalOpenAtom } from "@/core/state/anilist-login-modal"
import { useIsSimulatedUser } from "@/core/state/server-status"
import { useUpdateEffect } from "@/ui/foundation/use-update-effect"
import { Modal } from "@/ui/overlays/modal"
import { AnilistTokenForm } from "./anilist-token-form"

/** Login dialog for users whose lists exist only on this server. */
export function AnilistLoginModal() {
    const [isWanted, setIsWanted] = useAtom(anilistLoginModalOpenAtom)
    const isSimulatedUser = useIsSimulatedUser()
    // A login on another page closes the dialog. Otherwise, the dialog would open again when the user signs out.
    useUpdateEffect(() => {
        if (!isSimulatedUser) setIsWanted(false)
    }, [isSimulatedUser])
    return (
        <Modal
            open={isWanted && isSimulatedUser}
            onOpenChange={setIsWanted}
            title="Log in with AniList"
            description="Using an AniList account is recommended."
        >
            <AnilistTokenForm onEntered={() => setIsWanted(false)} />
        </Modal>
    )
}

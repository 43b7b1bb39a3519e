import { useAtom, useAtomValue } from "jotai"
import { desktopUpdateInstallingAtom, desktopUpdateModalOpenAtom } from "../state/desktop-update"
import { DesktopUpdateOffer, type DesktopUpdateOfferProps } from "./desktop-update-offer"
import { UpdateDialog } from "./update-dialog"

export function DesktopUpdateDialog(offer: DesktopUpdateOfferProps) {
    const [isOpen, setOpen] = useAtom(desktopUpdateModalOpenAtom)
    const isInstalling = useAtomValue(desktopUpdateInstallingAtom)

    const changeOpen = (open: boolean) => {
        if (!isInstalling) setOpen(open)
    }
    return (
        <UpdateDialog update={offer.update} open={isOpen} onOpenChange={changeOpen}>
            <DesktopUpdateOffer {...offer} />
        </UpdateDialog>
    )
}

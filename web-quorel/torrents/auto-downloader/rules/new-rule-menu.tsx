import { ChevronDown, Plus } from "lucide-react"
import { Button } from "@/ui/feedback/button"
import { useDisclosure } from "@/ui/foundation/use-disclosure"
import { Drawer } from "@/ui/overlays/drawer"
import { DropdownMenu, DropdownMenuItem } from "@/ui/overlays/dropdown-menu"
import { Modal } from "@/ui/overlays/modal"
import { AutoDownloaderBatchRuleForm } from "../batch-rules/auto-downloader-batch-rule-form"
import { AutoDownloaderRuleForm } from "../rule-form/auto-downloader-rule-form"

export function NewRuleMenu() {
    const single = useDisclosure(false)
    const batch = useDisclosure(false)
    return (
        <>
            <DropdownMenu
                align="start"
                trigger={
                    <Button
                        intent="white"
                        className="max-sm:px-3"
                        leftIcon={<Plus />}
                        rightIcon={<ChevronDown className="max-sm:hidden" />}
                    >
                        New Rule
                    </Button>
                }
            >
                <DropdownMenuItem onSelect={single.open}>One series</DropdownMenuItem>
                <DropdownMenuItem onSelect={batch.open}>Multiple series at once</DropdownMenuItem>
            </DropdownMenu>
            <Modal open={single.isOpen} onOpenChange={single.close} title="Create a new rule" contentClass="max-w-3xl">
                <AutoDownloaderRuleForm type="create" onRuleCreatedOrDeleted={single.close} />
            </Modal>
            <Drawer
                open={batch.isOpen}
                onOpenChange={batch.close}
                size="xl"
                title="Create new rules"
                description='Create multiple rules at once. Each rule will be created with the same parameters, except for the destination folder. By default, the episode type will be "Recent releases".'
            >
                <AutoDownloaderBatchRuleForm onRuleCreated={batch.close} />
            </Drawer>
        </>
    )
}

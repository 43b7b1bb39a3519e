/*
 * Renders the heading of a settings panel: a title and a description, with an optional icon tile
 * to their left. The icon is hidden from screen readers, so the title alone has to name the panel.
 */
import type { LucideIcon } from "lucide-react"

interface SettingsPageHeaderProps {
    title: string
    description: string
    icon?: LucideIcon
}

export function SettingsPageHeader({ title, description, icon: Icon }: SettingsPageHeaderProps) {
    return (
        <header className="flex items-center gap-4">
            {Icon && (
                <div className="grid size-11 shrink-0 place-items-center rounded-xl border bg-paper text-brand">
                    <Icon aria-hidden="true" className="size-5" />
                </div>
            )}
            <div className="min-w-0">
                <h2 className="font-semibold text-2xl leading-7">{title}</h2>
                <p className="text-muted text-sm">{description}</p>
            </div>
        </header>
    )
}

import type { ReactNode } from "react"
import { Accordion, AccordionContent, AccordionItem, AccordionTrigger } from "@/ui/layout/accordion"

interface SettingsSectionsProps {
    /** Open at first. */
    initial?: string
    sections: { value: string; title: string; content: ReactNode }[]
}

/** For what only some users need: each section is opened by its title, one at a time. */
export function SettingsSections({ initial, sections }: SettingsSectionsProps) {
    return (
        <Accordion
            type="single"
            collapsible
            defaultValue={initial}
            className="overflow-hidden rounded-xl border bg-paper"
            itemClass="border-b last:border-b-0"
            triggerClass="px-5 py-4 text-[0.9375rem]"
            contentClass="space-y-4 px-5 pb-5"
        >
            {sections.map(({ value, title, content }) => (
                <AccordionItem key={value} value={value}>
                    <AccordionTrigger>{title}</AccordionTrigger>
                    <AccordionContent>{content}</AccordionContent>
                </AccordionItem>
            ))}
        </Accordion>
    )
}

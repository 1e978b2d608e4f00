/**
 * Offers the picture sizes as values and, under the same name, as a type.
 */
export const ImageSizes = { sm: 'sm', md: 'md', lg: 'lg' } as const;
/**
 * The union 'sm' | 'md' | 'lg', derived from the object so that the two can't diverge.
 */
export type ImageSizes = (typeof ImageSizes)[keyof typeof ImageSizes];

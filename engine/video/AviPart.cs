/*
 * Tells what AviReader.Next came upon: picture bytes, sound bytes or no further header.
 */
namespace Zerin.Engine;

internal enum AviPart
{
    End,
    Picture,
    Sound,
}

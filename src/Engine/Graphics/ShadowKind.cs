/*
 * Ranks shadows in ascending order, because ShadowMap takes the lower of light and quality.
 */
namespace Engine.Graphics;

public enum ShadowKind
{
    None,
    Hard,
    Soft,
}

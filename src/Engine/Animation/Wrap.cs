/*
 * Tells a single pass from repeating; Once, being zero, is the default.
 */
namespace Engine.Animation;

public enum Wrap
{
    Once,
    Loop,
}

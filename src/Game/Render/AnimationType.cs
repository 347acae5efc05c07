/*
 * Names two ways to animate; a field left unset holds Once.
 */
namespace Game.Render;

public enum AnimationType
{
    Once = 0,
    Loop = 1,
}

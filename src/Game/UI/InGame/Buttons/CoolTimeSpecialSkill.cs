using Engine.UI;

namespace Game.UI.InGame;

/// <summary>The button of a guard, which lasts as long as it is held. Whether it may begin is the hero's to say.</summary>
public sealed class CoolTimeSpecialSkill : BaseCoolTime, IPointerDown, IPointerUp
{
    public void OnPointerDown(PointerEvent e) => ToggleSkill(true);

    public void OnPointerUp(PointerEvent e) => ToggleSkill(false);
}

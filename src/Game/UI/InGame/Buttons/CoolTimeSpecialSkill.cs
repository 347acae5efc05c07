using Engine.UI;
using Game.Battle;

namespace Game.UI.InGame;

/// <summary>The button of a guard, which lasts as long as it is held. Whether it may begin is the hero's to say.</summary>
public sealed class CoolTimeSpecialSkill : BaseCoolTime, IPointerDown, IPointerUp
{
    bool isHeld;

    /// <summary>The hero who can guard. None while a spirit is there: its presses are rolls.</summary>
    static PlayerFsmLifeObject? Guard =>
        Actors.GetMainPlayerScript<PlayerFsmLifeObject>() is { } hero && !hero.IsSpiritMob() ? hero : null;

    /// <summary>It is up, and whoever holds its key means it.</summary>
    public bool AwaitsKey => !isHeld && Guard != null;

    public void OnPointerDown(PointerEvent e) => ToggleSkill(isHeld = true);

    public void OnPointerUp(PointerEvent e) => ToggleSkill(isHeld = false);

    /// <summary>What breaks the guard, or keeps it from beginning, does so for its own time only.</summary>
    protected override void OnFrame()
    {
        base.OnFrame();
        if (isHeld && Guard is { CanUseAnything: true, IsKeptFromSkills: false })
            ToggleSkill(true);
    }
}

using Engine.UI;
using Game.Battle;
using Rules.Fight;
using Rules.Tables;

namespace Game.UI.InGame;

/// <summary>The button of a guard, which lasts as long as it is held. Whether it may begin is the hero's to say.</summary>
public sealed class CoolTimeSpecialSkill : BaseCoolTime, IPointerDown, IPointerUp
{
    bool isHeld;

    /// <summary>A spirit has no guard: there, each press is a roll.</summary>
    static bool CanGuard => VezPlayerManager.Instance.GetMainPlayerScript<PlayerFsmLifeObject>() is { CurFsm: ePlayerFsm.BIdle or ePlayerFsm.Run, IsFrozen: false } hero
        && !hero.IsSpiritMob() && !hero.IsDebuffStatus(ConditionType.DEBUFF_SILENCE);

    public void OnPointerDown(PointerEvent e) => ToggleSkill(isHeld = true);

    public void OnPointerUp(PointerEvent e) => ToggleSkill(isHeld = false);

    /// <summary>What breaks the guard, or keeps it from beginning, does so for its own time only.</summary>
    protected override void OnFrame()
    {
        base.OnFrame();
        if (isHeld && CanGuard)
            ToggleSkill(true);
    }
}

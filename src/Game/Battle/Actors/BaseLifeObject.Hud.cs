using System.Collections;
using Engine.Core;
using Game.UI.Framework;

namespace Game.Battle;

// What floats over an actor.
partial class BaseLifeObject
{
    const int FramesBetweenNumbers = 4;

    readonly Queue<HUDDamage> m_queHUD = [];
    Routine? m_showDmgUI;

    /// <summary>A number rises from the actor, after those that came before it.</summary>
    public void DamageHUDAction(EHUDTEXT_GROUP type, int value)
    {
        if (VezHUDManager.Instance.Find(EHUDType.Damage) is not HUDDamage number)
            return;
        (number.IsActive, number.textType, number.Dmg) = (true, type, value);
        m_queHUD.Enqueue(number);
        if (m_showDmgUI is not { IsDone: false } && GameObject.ActiveInHierarchy)
            m_showDmgUI = StartRoutine(ShowDmgUI());
    }

    IEnumerator ShowDmgUI()
    {
        while (m_queHUD.TryDequeue(out var number))
        {
            if (!number)
                continue;
            number.Show(number.textType, number.Dmg.ToString("N0"), GetDummy("Dum_Bottom").Transform, GetHeight(false));
            number.PlayAnimation(number.textType switch
            {
                EHUDTEXT_GROUP.MON_Critical or EHUDTEXT_GROUP.PC_Critical => EHUDDAMAGE_ANI.Damage_Critical,
                EHUDTEXT_GROUP.MON_DamageTag or EHUDTEXT_GROUP.PC_DamageTag => EHUDDAMAGE_ANI.Damage_Tag,
                _ => EHUDDAMAGE_ANI.Damage_Normal,
            });
            for (var i = 0; i < FramesBetweenNumbers; i++)
                yield return Wait.Frame;
        }
    }

    /// <summary>The HP have changed.</summary>
    public void VitalAction()
    {
        if (Get<HUDInfoHpBar>() is { } bar)
            bar.OnChangeHP(Attr.GetHPRate());
    }

    public void VisibleHudHp(bool bShow)
    {
        if (Get<HUDInfoHpBar>() is not { } bar)
            return;
        if (bShow)
            bar.ShowScreen();
        else
            bar.HideScreen();
    }
}

using System.Collections;
using Engine.Core;
using Game.UI.Framework;

namespace Game.Battle;

// What floats over an actor.
partial class BaseLifeObject
{
    const int FramesBetweenNumbers = 4;

    readonly Queue<HUDDamage> m_queueHUD = [];
    Routine? m_showDmgUI;

    protected HUDInfoHpBar? m_cHUDInfoHP;

    /// <summary>The end of setting it up. Ordinary monsters get a bar; bosses have theirs on the screen.</summary>
    public virtual void SetComponets()
    {
        if (IsMonster() && !IsBossMonster() && !IsBrokenObject() && !IsNpcBossObject() && !IsTrapMonster())
            (m_cHUDInfoHP = GameObject.GetOrAdd<HUDInfoHpBar>()).OnInit(GetDummy("Dum_Bottom"), EHUDType.MonHp);
    }

    /// <summary>Gives back the numbers that still wait to be shown: they would be lent for ever.</summary>
    protected override void OnDisable()
    {
        while (m_queueHUD.TryDequeue(out var number))
            if (number)
                number.IsActive = false;
    }

    /// <summary>The number of a hit, in the colour of the side that took it.</summary>
    public void DamageAction(int damage, EHUDDAMAGE_ANI eDamageAni)
    {
        if (IsBrokenObject())
            return;
        if (IsMonster())
            VisibleHudHp(true);
        DamageHUDAction((eDamageAni, IsMonster() || IsBotE()) switch
        {
            (EHUDDAMAGE_ANI.Damage_Critical, var isEnemy) =>
                isEnemy ? EHUDTEXT_GROUP.MON_Critical : EHUDTEXT_GROUP.PC_Critical,
            (EHUDDAMAGE_ANI.Damage_Tag, var isEnemy) =>
                isEnemy ? EHUDTEXT_GROUP.MON_DamageTag : EHUDTEXT_GROUP.PC_DamageTag,
            (_, var isEnemy) => isEnemy ? EHUDTEXT_GROUP.MON_Damage : EHUDTEXT_GROUP.PC_Damage,
        }, damage);
    }

    /// <summary>A number rises from the actor, after those that came before it.</summary>
    public void DamageHUDAction(EHUDTEXT_GROUP type, int value)
    {
        if (!GameObject.ActiveInHierarchy || VezHUDManager.Instance.Find(EHUDType.Damage) is not HUDDamage number)
            return;
        number.IsActive = true;
        number.textType = type;
        number.Dmg = value;
        m_queueHUD.Enqueue(number);
        if (m_showDmgUI is not { IsDone: false })
            m_showDmgUI = StartRoutine(ShowDmgUI());
    }

    IEnumerator ShowDmgUI()
    {
        while (m_queueHUD.TryDequeue(out var number))
        {
            if (!number)
                continue;
            number.Show(number.textType, number.Words, GetDummy("Dum_Bottom").Transform, GetHeight(false));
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

    /// <summary>Brings its bar up to date, since its HP have changed.</summary>
    public void VitalAction()
    {
        if (Get<HUDInfoHpBar>() is { } bar)
            bar.OnChangeHP(Attr.GetHPRate());
    }

    /// <summary>Shows or hides its bar, and with that the arrow that shows the way.</summary>
    public void VisibleHudHp(bool bShow)
    {
        var bar = Get<HUDInfoHpBar>();
        var guide = DirectionGuideHUD.IsInstance ? DirectionGuideHUD.Instance : null;
        if (bShow)
        {
            bar?.ShowScreen();
            guide?.ShowScreen();
        }
        else
        {
            bar?.HideScreen();
            guide?.HideScreen();
        }
    }
}

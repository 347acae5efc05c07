using Engine.Core;
using Game.App;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.Battle;

/// <summary>Points from the hero that it is on to the monsters beyond the screen, while that hero is on the field.</summary>
public sealed class IndicatorManager : EventMessageHandler
{
    readonly List<GameObject> targets = [];
    Transform? m_trIndicatorDummy;
    bool m_bShowAll;

    protected override void OnCreate()
    {
        m_trIndicatorDummy = GameObject.Actor()?.GetDummy("Dum_Bottom").Transform;
        if (m_trIndicatorDummy)
            return;
        VezLogManager.Error("Failed to find player's bottom dummy object");
        Destroy(this);
    }

    public void ShowAll()
    {
        if (m_bShowAll)
            return;
        m_bShowAll = true;
        if (!Actors.IsMainPlayer(GameObject))
            return;
        Actors.GetTargetsWithTag(GameObject, targets);
        foreach (var target in targets)
            if (target.Actor<MonsterLifeObject>() is { } monster && monster.IsTargetingAbleObject())
                PointTo(monster);
    }

    /// <summary>The arrows of a hero who has been replaced go as well: its successor shows its own.</summary>
    public void HideAll()
    {
        if (!m_bShowAll)
            return;
        m_bShowAll = false;
        if (!VezHUDManager.IsInstance() || VezHUDManager.Instance.FindAll(EHUDType.MobIndicator) is not { } arrows)
            return;
        foreach (var arrow in arrows)
            if (arrow && arrow is IndicatorHUD { IsActive: true } shown && shown.Basis == m_trIndicatorDummy)
                shown.Hide();
    }

    public void Clear() => HideAll();

    public override void OnCreateMonster(long lSerialID)
    {
        if (m_bShowAll && Actors.GetMonster(lSerialID).Actor() is { } monster && CheckMobType(monster.Attr.MobType))
            PointTo(monster);
    }

    public static bool CheckMobType(MonsterType type) =>
        type is MonsterType.NORMAL_MONSTER or MonsterType.ELITE_MONSTER or MonsterType.CHAMPION_MONSTER;

    protected override void OnDisconnect() => HideAll();

    void PointTo(BaseLifeObject monster)
    {
        if (VezHUDManager.Instance.Find(EHUDType.MobIndicator) is not IndicatorHUD arrow)
            return;
        arrow.Show(m_trIndicatorDummy, monster.Transform);
        arrow.SetTargetMobType(monster.Attr.MobType); // it may have pointed to another kind before
    }
}

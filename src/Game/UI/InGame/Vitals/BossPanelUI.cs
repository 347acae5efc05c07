using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Battle;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.InGame;

/// <summary>
/// The name and health of the boss, from its entrance until its bar has run empty; without one, of whom the hero
/// guards.
/// </summary>
public sealed class BossPanelUI : UIEventMessageHandler
{
    const int HealthInLine = 5000;
    const float Lingers = 0.8f;

    [Content] GameObject m_goPanel, m_goFoe, m_goWard;
    [Content] Text m_txtName;
    [Content] BossHPUI m_cBossHPUI;
    float empty;
    bool isNamed;

    /// <summary>The row of the boss that is on the field.</summary>
    public static MonsterResInfo? FindBoss() => FindBossActor()?.MonsterResInfo;

    public static MonsterLifeObject? FindBossActor()
    {
        if (VezSceneManager.Instance.IsCurrentSceneType(SceneType.RaidScene))
            return FirstOf(MonsterType.RAID1_BOSS_MONSTER) ?? FirstOf(MonsterType.RAID2_BOSS_MONSTER);
        return FirstOf(MonsterType.BOSS_MONSTER)
            ?? FirstOf(MonsterType.RAID2_BOSS_MONSTER)
            ?? FirstOf(MonsterType.RAID1_BOSS_MONSTER);
    }

    static MonsterLifeObject? FirstOf(MonsterType type) => Actors.GetMonsterWithType(type, false).FirstOrDefault();

    /// <summary>The end of a stage waits for the bar to run empty, but never for one that doesn't run.</summary>
    protected override void OnCreate() => VezGameSystem.Instance.IsBossHPZero = true;

    public override void OnGameClear(bool bClear) =>
        VezGameSystem.Instance.IsBossHPZero |= m_cBossHPUI.HasHealth || !m_cBossHPUI.IsActive;

    public override void OnInitBossUI(float maxHP)
    {
        empty = 0;
        isNamed = false;
        m_goPanel.SetActive(true);
        m_cBossHPUI.Init((int)maxHP, HealthInLine);
    }

    public override void OnChangeBossHP(float value, float maxValue) => m_cBossHPUI.SetDamage(value);

    // A boss tells its health before it is among the monsters, so the name waits until it is.
    protected override void OnLateFrame()
    {
        if (!m_goPanel.ActiveSelf)
            return;
        if (!isNamed && (Actors.IsBossAlive() || Actors.Ward))
        {
            isNamed = true;
            SetBossNameText();
        }
        if (m_cBossHPUI.IsEmpty && (empty += Time.UnscaledDelta) > Lingers)
            m_goPanel.SetActive(false);
    }

    void SetBossNameText()
    {
        var boss = FindBoss();
        m_goFoe.SetActive(boss != null);
        m_goWard.SetActive(boss == null);
        if ((boss ?? FirstOf(MonsterType.NPC_MONSTER)?.MonsterResInfo) is { } who)
            m_txtName.Value = TemplateExtension.GetText(who.m_uiStringTIDNameRef);
    }
}

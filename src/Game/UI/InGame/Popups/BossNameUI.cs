using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.InGame;

/// <summary>A banner with the name of a boss; its template closes it.</summary>
public sealed class BossNameUI : UIPopup
{
    [Content] List<Text> m_txtBossNames = [];

    public override PopupUIType GetPopupUIType() => PopupUIType.InGameBossNameUI;

    /// <param name="obj">The row of a monster; without one, the boss that is on the field.</param>
    protected override void OnShowPopup(object? obj) => ShowBossName(Convert.ToUInt32(obj));

    void ShowBossName(uint id)
    {
        var boss = Tables.Monster.HasMonsterResInfo(id)
            ? Tables.Monster.GetMonsterResInfo(id)
            : BossPanelUI.FindBoss();
        foreach (var text in m_txtBossNames)
            text.Value = boss == null ? "Boss" : TemplateExtension.GetText(boss.m_uiStringTIDNameRef);
    }
}

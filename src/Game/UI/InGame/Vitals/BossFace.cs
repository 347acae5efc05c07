using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.InGame;

/// <summary>Fills a cut-in with the boss that is on the field and what it is about to do, each time it is switched on.</summary>
public sealed class BossFace : Component
{
    [Content] Image m_imgFace;
    [Content] Text m_txtName, m_txtSkill;

    protected override void OnEnable()
    {
        if (!GameMainUI.Current || BossPanelUI.FindBossActor() is not { } actor)
            return;
        var boss = actor.MonsterResInfo;
        m_txtSkill.Value = TemplateExtension.GetText(actor.CurSkillInfo?.m_uNameStringTIDRef ?? 0);
        m_txtName.Value = TemplateExtension.GetText(boss.m_uiStringTIDNameRef);
        CommonUtil.SetIcon(boss.m_szIconIMG, m_imgFace);
    }
}

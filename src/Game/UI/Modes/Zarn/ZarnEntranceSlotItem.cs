using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>The door to one dungeon, shut until the story has come far enough.</summary>
public sealed class ZarnEntranceSlotItem : Component
{
    [Content] Text m_textTitle, m_textLock, m_textStars;
    [Content] ExtendedButton m_buttonEntrance;
    [Content] GameObject m_goLock, m_goBadge;

    ZarnCategory m_eCategory;
    Action<ZarnCategory>? m_onClick;

    public bool IsLocked { get; private set; }

    /// <param name="first">The stage of the dungeon that opens first; none hides the door.</param>
    public void SetInfo(ZarnInfo? first, Action<ZarnCategory> onClick)
    {
        GameObject.SetActive(first != null);
        if (first == null)
            return;
        m_eCategory = first.m_eZarnCategory;
        m_onClick = onClick;
        m_textTitle.SetText(first.m_uTitleStringTIDRef);
        var stages = Tables.Zarn.Collection.Values.Where(stage => stage.m_eZarnCategory == m_eCategory).ToList();
        m_textStars.Value = $"{stages.Sum(ZarnLevelSlotItem.StarsOf)} / {stages.Count * ZarnRules.MostStars}";

        IsLocked = first.m_uOpenScenarioTIDRef >= MyHero.PendingScenarioID;
        m_buttonEntrance.interactable = !IsLocked;
        m_goLock.SetActive(IsLocked);
        m_goBadge.SetActive(!IsLocked);
        if (IsLocked && Tables.Scenario.FindContext(first.m_uOpenScenarioTIDRef) is { } story)
            m_textLock.SetTextFormat(Texts.OpensAfterStage, TemplateExtension.GetText(story.m_uStageNumStringTIDRef));
    }

    public void OnClickEntrance() => m_onClick?.Invoke(m_eCategory);
}

using Engine.Core;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>A door to each of the three dungeons. Their dots look after themselves.</summary>
public sealed class ZarnEntrancePopupUI : UIPopup
{
    const uint FirstDoorLesson = 15330;

    [Content] List<ZarnEntranceSlotItem> m_listEntrances = [];

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyZarnEntrancePopupUI;

    protected override void OnShowPopup(object? obj)
    {
        ShowTitle(Texts.Zarn);
        var dungeons = Tables.Zarn.GetZarnCategoryInfo();
        foreach (var (i, door) in m_listEntrances.Index())
            door.SetInfo(dungeons.ElementAtOrDefault(i), OnUIClickChapterButton);
    }

    static void OnUIClickChapterButton(ZarnCategory category)
    {
        ZarnLevelPopupUI.Open(category);
        if (category == ZarnCategory.FIRST)
            Tutorials.CheckEndTutorial(FirstDoorLesson, TutoTermsType.BUTTON_CLICK, true);
    }

    /// <summary>The main quest leads as far in as it can name.</summary>
    public override void OnTargetZarnInfo(MainQuestData _data)
    {
        var quest = _data.MainQuestContext;
        if (m_listEntrances.ElementAtOrDefault((int)quest.m_eAchieveSubType - 1) is { IsLocked: false })
            OnUIClickChapterButton((ZarnCategory)(quest.m_eAchieveSubType - 1));
        var stage = Tables.Zarn.Collection.GetValueOrDefault(quest.m_uReferenceTIDRef);
        ZarnLevelPopupUI.Current?.GoZarnLevel(stage, quest.m_eAchieveType);
    }
}

using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.App;
using Game.UI.Framework;
using Rules.Model;

namespace Game.UI.Modes;

/// <summary>A stage on the road through its chapter: done, next, or still ahead.</summary>
public sealed class ChapterItem : Component
{
    [Content] Text m_txtChapterStageName;
    /// <summary>The last one is for a stage that is done and can't be played again.</summary>
    [Content] GameObject m_objDone, m_objNext, m_objAhead, m_objLock;
    /// <summary>Stands where the hero is.</summary>
    [Content] Image m_imgHero;

    public TabToggle GetTabToggle => Get<TabToggle>()!;

    public void SetInfo(uint stage, bool isSelected)
    {
        var hero = MyHero;
        var cleared = hero.scenario_state.Count;
        GetTabToggle.SetTabID((int)stage);
        GetTabToggle.IsOn = isSelected;
        GetTabToggle.Interactable = StoryRules.IsOpen(stage, cleared) && !isSelected;
        m_txtChapterStageName.Value = StoryPopupUI.NumberOf(stage);
        m_objDone.SetActive(stage <= cleared);
        m_objNext.SetActive(stage == hero.PendingScenarioID);
        m_objAhead.SetActive(stage > hero.PendingScenarioID);
        m_objLock.SetActive(StoryRules.IsPlayedOut(stage, cleared));
        m_imgHero.Sprite = VezAssetBundleManager.ResourcesLoad<Sprite>($"UI/Character/Icon_Hero_{hero.hero_id}");
    }
}

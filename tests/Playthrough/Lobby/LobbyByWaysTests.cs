using Engine.Graphics;
using Engine.Input;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Game.UI.Lobby;
using Game.UI.Modes;
using Rules.Model;
using Rules.Tables;

namespace Playthrough.Tests;

/// <summary>What the lobby can do although none of its buttons asks for it.</summary>
public sealed class LobbyByWaysTests : StoryJourney
{
    [Fact]
    public void Ways_that_no_button_takes_open_what_they_name_and_the_back_key_leads_out_again()
    {
        var player = Begin("Odessa", "setstory 7", "wear 2", "addmaterials 3");
        LobbyUI.Current!.OnUIClickInventory();
        player.WaitForPopup(PopupUIType.LobbyHeroInventory);
        player.WaitForServer(); // the key does nothing while a request is on its way
        player.Shoot("bag");
        player.Press(Key.Escape);
        player.WaitForPopup(PopupUIType.None);
        Assert.True(Game.Battle.VezPlayerManager.Instance.GetSpiritObject()!.ActiveSelf);

        LobbyUI.Current.OnUIClickSocial(); // the content names no page of a community, so the lobby stays as it is
        Sprite?[] icons = [GameData.ArenaIconSprite, GameData.SyncDuelIconSprite, GameData.PvPIconSprite, GameData.GachaIcon];
        Assert.Equal(4, icons.OfType<Sprite>().Distinct().Count());

        LobbyUI.Current.OnUIClickStroy();
        player.WaitForPopup(PopupUIType.LobbyStoryUI);
        var story = Person.Seen<StoryPopupUI>().Single();
        Assert.True(story.IsCheckTheme(5));
        Assert.False(story.IsCheckTheme(6));
        Assert.Equal("", WorldPopupUI.GetLobbyMode(LobbyModeType.NONE));
        Assert.Equal("WORLD", WorldPopupUI.GetLobbyMode(LobbyModeType.MODE_WORLD));
        Assert.Equal("STORY", WorldPopupUI.GetLobbyMode(LobbyModeType.MODE_STORY_READY));
        Assert.Equal("Resiak", TemplateExtension.GetCharacterName(CharacterConstant.RESIAK));
        Assert.Equal("Rai", TemplateExtension.GetCharacterName(CharacterConstant.RAI));
        Assert.Equal("Shadow", TemplateExtension.GetCharacterName((CharacterConstant)1002));
        Assert.Equal("", TemplateExtension.GetCharacterName((CharacterConstant)4));

        var item = VezDataManager.Hero.item_inventory.Values.First();
        var id = Tables.Zarn.FindContext(11001)!.m_uRepeatRewardTIDRef;
        var stuff = VezDataManager.Hero.GetMaterial<BaseMaterial>(id)!;
        var rewards = ZarnContentsResult.GetRewardList(
        [
            new(RewardType.MATERIAL, stuff),
            new(RewardType.MONEY, item),
            new(RewardType.ITEMEQUIP, item),
        ]);
        var again = rewards.Select(reward => KeyValuePair.Create(reward.SavedType, reward));
        Assert.Equal(rewards, BaseContentsResult.GetRewardList(again));
        Assert.Equal([(stuff.TemplateId, 3), (item.context.m_uID, 0)], rewards.Select(reward => (reward.TemplateID, reward.Value)));
    }

    [Fact]
    public void A_toggle_that_stands_for_a_stage_tells_each_time_that_it_is_chosen()
    {
        Begin("Odessa");
        var place = RectTransform.Create("Level", VezUIManager.Instance.GetStaticPanel()).GameObject;
        place.Add<Toggle>();
        var toggle = place.Add<ZarnLevelSelectToggle>();
        var chosen = new List<int>();
        var label = RectTransform.Create("Label", toggle.Transform).GameObject.Add<Text>();
        toggle.SetInfo(Tables.Zarn.FindContext(11003));
        toggle.ConnectListener((isOn, which) => chosen.Add(isOn ? which.ZarnInfo!.m_iLevel : 0));

        toggle.SetSelected();
        toggle.SetSelected();

        Assert.Equal([3, 3], chosen);
        Assert.Equal("Level   3", label.Value);
    }
}

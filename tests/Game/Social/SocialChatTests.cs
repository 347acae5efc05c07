using Engine.Core;
using Engine.Input;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Game.UI.Social;
using Rules.Model;
using Rules.Tables;
using static Rules.Model.eChattingType;

namespace Game.Tests;

public sealed class SocialChatTests
{
    [Theory]
    [InlineData(Public, "notice find public guild party to from other")]
    [InlineData(Notice, "notice")]
    [InlineData(Guild, "notice find guild")]
    [InlineData(Party, "notice find party")]
    [InlineData(Private, "to from")]
    public void Each_view_has_its_lines(eChattingType view, string shown)
    {
        ChattingBase[] log =
        [
            Line(Notice, "notice"), Line(PickUp, "find"), Line(Public, "public", "Maro"), Line(Guild, "guild"), Line(Party, "party"),
            Line(Private, "to", "Sina", "Maro"), Line(Private, "from", "Maro", "Sina"), Line(Private, "other", "Rai", "Sina"),
            new() { chatType = view, sendNickName = "Maro", message = "deleted", bDelete = true },
        ];
        var list = new ChattingScrollModule { m_eChatType = view, m_privateNickName = "Maro" };

        Assert.Equal(shown, string.Join(' ', list.GetScrollList(log).Select(line => line.message)));

        static ChattingBase Line(eChattingType type, string message, string from = "", string to = "") =>
            new() { chatType = type, message = message, sendNickName = from, targetName = to };
    }

    [Fact]
    public void Who_was_sent_away_from_the_guild_is_told_so_when_he_talks_to_it()
    {
        using var lobby = new LobbyFixture(static hero => hero.GuildIdx = 5);
        LobbyFixture.Events.ShowHighPopupUI(PopupUIType.ChattingPopupUI);
        GameObject.Find("GuildChat")!.Get<Toggle>()!.IsOn = true;
        lobby.Play();
        var window = GameObject.FindFirst<LobbyChattingPopupUI>()!;
        var line = window.GetBelow<InputField>()!;
        line.Value = "Soup?";
        line.Focus();

        VezDataManager.Hero.ForgetGuild();
        new Hand().Press(Key.Enter);
        lobby.Play();

        Assert.Equal(TemplateExtension.GetText(206040001), GameFixture.Dialog);
        Assert.False(line.IsFocused);
    }

    [Theory]
    [InlineData("a a a a a b", false, "0 0 0 0 0 1", 60)]
    [InlineData("a a a a a a a", true, "0 0 0 0 0 10 10", 600)]
    [InlineData("a a a a b a a a", false, "0 0 0 0 0 0 0 0", 0)]
    public void Five_lines_that_are_the_same_end_in_silence(string lines, bool wasSilent, string minutes, float seconds)
    {
        var session = new GameData { ChatIsProhibitionFirst = wasSilent };

        Assert.Equal(minutes, string.Join(' ', lines.Split(' ').Select(session.CheckRepeatChat)));
        Assert.Equal(seconds, session.ChatProhibitionTime);
    }
}

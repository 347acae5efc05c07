using Engine.Input;
using Engine.UI;
using Game.App;
using Game.UI.Framework;
using Game.UI.Social;
using Rules.Model;
using Rules.Tables;

namespace Playthrough.Tests;

/// <summary>What a person does on the screens of friends, guilds and chat.</summary>
static class SocialSteps
{
    public const uint Yes = Texts.Ok;

    public static readonly string[] ReadyForGuilds = ["setlevel 20", "setstory 15", "addgold 200000", "addcash 500"];

    public static HeroData Hero => VezDataManager.Hero;

    public static IEnumerable<ChattingBase> Lines =>
        VezDataManager.NetData.GetChattingLog().Where(line => !line.bDelete);

    public static void Open(this Person player, string button)
    {
        player.WaitForServer();
        VezUIManager.Instance.HideAllPopupUI();
        player.Watch(0.5f);
        if (!Person.CanClick(button))
        {
            player.Click("More");
            player.Watch(0.5f);
        }
        player.Do(button);
    }

    /// <summary>Clicks, and waits for what the server says to it.</summary>
    public static void Do(this Person player, string thing)
    {
        player.Click(thing);
        player.WaitForServer();
    }

    /// <inheritdoc cref="Do(Person, string)"/>
    public static void Do(this Person player, params ReadOnlySpan<uint> words)
    {
        foreach (var text in words)
        {
            player.Click(text);
            player.WaitForServer();
        }
    }

    /// <summary>A button in the row of a hero or a guild of that name.</summary>
    public static void DoFor(this Person player, string name, string button)
    {
        player.Click<ExtendedButton>($"{button} of {name}", found => found.Name == button && name ==
            (found.GetAbove<FriendScrollItem>()?.m_scrollData.NickName ?? found.GetAbove<GuildMemberScrollItem>()?.Member.HeroNickName
                ?? found.GetAbove<GuildInfoScrollItem>()?.Guild.GuildName));
        player.WaitForServer();
    }

    public static void ReadOf(this Person player, uint text, params object[] values) =>
        player.Read(TemplateExtension.GetTextFormat(text, values));

    /// <summary>Writes, and ends with Enter.</summary>
    public static void Enter(this Person player, string text)
    {
        player.Write(text);
        player.Press(Key.Enter);
        player.WaitForServer();
    }

    public static void Hear(this Person player, string message) =>
        player.WaitFor($"\"{message}\"", () => Lines.Any(line => line.message == message), 0);

    public static void OpenMenuOf(this Person player, string name) =>
        player.Click<ChattingItemImage>($"the face of {name}", face => face.GetAbove<ChattingItem>()!.m_cChatData.sendNickName == name);

    public static void Found(this Person player, string name, bool isFreeJoin)
    {
        player.Open("Guild");
        player.Do(209000003);
        player.Write(name);
        player.Click<InputField>("the introduction", field => field.Name == "Introduction");
        player.Hand.Type("<size=90>{0} owls</size>");
        player.Do(isFreeJoin ? 209000011u : 209000012);
        player.Do("Emblem");
        player.Click<GuildPatternScrollItem>("an emblem", mark => mark.ITEM_IDX == 5);
        player.Shoot("emblems");
        player.Do(Yes);
        player.Shoot("founding");
        player.Do("Found");
    }
}

using Engine.UI;
using Game.App;
using Game.UI.Framework;
using Rules.Model;

namespace Playthrough.Tests;

/// <summary>What a player does in all screens of the bags.</summary>
public abstract class BagJourney : Journey
{
    protected const string Rich = "addgold 50000000";
    protected const uint Ore = 10010201;

    protected static HeroData Hero => VezDataManager.Hero;

    /// <summary>The row of a piece of Sina's gear.</summary>
    /// <param name="place">11 is the weapon, 21 the helmet.</param>
    protected static uint Piece(int grade, int family = 1, int place = 11) =>
        (uint)(121000000 + place * 10000 + grade * 1000 + family);

    protected static string[] Times(int count, string cheat) => [.. Enumerable.Repeat(cheat, count)];

    private protected static void Open(Person player, PopupUIType bag)
    {
        VezUIManager.Instance.HideAllPopupUI();
        player.Click("HeroInfo");
        player.Click(bag.ToString());
        player.WaitFor($"the screen {bag}", () => VezUIManager.Instance.GetActivePopup() == bag);
    }

    /// <summary>Clicks the row of a thing in the list.</summary>
    private protected static void Pick(Person player, long idx) =>
        player.Click<ThingTile>($"the row of {idx}", tile => tile.ITEM_IDX == idx && tile.Transform.Parent!.Name == "Content");

    /// <summary>Says yes to the dialog on top, and waits for what the server makes of it.</summary>
    private protected static void Agree(Person player)
    {
        player.Click("the last button of a dialog", LastButton);
        player.WaitForServer();

        static RectTransform? LastButton() => Person.Seen<ExtendedButton>()
            .LastOrDefault(button => button.GetAbove<IPopupUI>()?.GetPopupUIType() >= PopupUIType.MsgConfirm)
            ?.Transform as RectTransform;
    }

    /// <summary>Presses the button of a work, and sees that it has cost what stood on it.</summary>
    /// <param name="asks">A dialog comes first.</param>
    private protected static void Pay(Person player, bool asks, string button = "Button_Confirm")
    {
        player.WaitFor("the button", () => Person.CanClick(button));
        var pays = Person.Seen<ExtendedButton>().Last(other => other.Name == button);
        var price = pays.GameObject.GetAllBelow<Text>().Last().Value;
        var gold = Hero.gold;
        player.Click(button);
        if (asks)
            Agree(player);
        player.WaitForServer();
        Assert.Equal(price, $"{gold - Hero.gold:n0}");
    }

    /// <summary>Puts materials into a work, each by its card.</summary>
    private protected static void Add(Person player, params IEnumerable<long> materials)
    {
        foreach (var idx in materials)
        {
            Pick(player, idx);
            player.Click("Button_Add");
        }
    }
}

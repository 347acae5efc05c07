using Engine.Core;
using Engine.UI;

namespace Game.UI.Framework;

/// <summary>
/// What the templates of popups must keep, or they would open in the wrong place, under each other, or not at all.
/// </summary>
static class PopupChecks
{
    const int OrdersInPopup = 100;

    [ContentRule]
    static void AreThereForEveryPath(ContentReport report)
    {
        if (!Scenes.Exists(App.Client.FirstScene)) // not a whole game
            return;
        foreach (var type in Enum.GetValues<PopupUIType>())
            if (UtilPopupUI.GetResourcesName(type) is not "" and var path && !Content.Exists<GameObject>(path))
                report.Add(new Place(path + ".xml", 1), $"the popup {type} has no template; \"./tool scaffold\" begins one");
    }

    [ContentRule]
    static void StandWhereTheyAreLookedFor(IPopupUI popup, ContentReport report)
    {
        var type = popup.GetPopupUIType();
        var path = UtilPopupUI.GetResourcesName(type);
        if (IsTop(popup) && path == "")
            report.Add($"nobody can open {popup.GetType().Name}: {nameof(UtilPopupUI)} names no template for {type}");
        else if (IsTop(popup) && report.Place.File != path + ".xml")
            report.Add($"{popup.GetType().Name} is {type}, whose template is looked for at {path}");
    }

    [ContentRule]
    static void FillTheirPanel(IPopupUI popup, ContentReport report)
    {
        if (IsTop(popup)
            && popup.GetTransform() is not RectTransform { AnchorMin: { X: 0, Y: 0 }, AnchorMax: { X: 1, Y: 1 } })
            report.Add($"{popup.GetType().Name} has to fill its panel; write fill=\"0\"");
    }

    static bool IsTop(IPopupUI popup) => popup.GetTransform().Parent == null;

    [ContentRule]
    static void KeepTheirOrders(Canvas canvas, ContentReport report)
    {
        if (canvas.OverrideSorting
            && canvas.SortingOrder is < 0 or >= OrdersInPopup
            && canvas.Transform.Root.Get<IPopupUI>() != null)
            report.Add($"SortingOrder {canvas.SortingOrder} is out of range: "
                + $"the popup above begins at {OrdersInPopup}, so stay between 0 and {OrdersInPopup - 1}");
    }
}

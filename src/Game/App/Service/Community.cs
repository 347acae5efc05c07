using Engine.Assets;
using Game.Model;
using Game.UI.Framework;

namespace Game.App;

/// <summary>Articles about the game, by the numbers that tables give them. They come with it: content/Pages/Articles.</summary>
public static class Community
{
    const string Folder = "Pages/Articles/", FrontPage = "0";

    /// <summary>The language in which they are read.</summary>
    public static string ChannelCode => LocalizeSetting.CurrentLanguage == SystemLanguage.Korean ? "ko" : "en";

    public static void OpenArticle(int number) => VezProxyManager.GetGameProxy()?.ShowHighPopupUI(PopupUIType.GameOptionWebView, PageOf(number));

    /// <summary>In place of one that nobody has written, the front page.</summary>
    public static string PageOf(int number) =>
        $"{Folder}{ChannelCode}/{number}" is var page && Content.Exists<string>(page) ? page : $"{Folder}{ChannelCode}/{FrontPage}";
}

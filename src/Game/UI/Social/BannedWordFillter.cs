using Engine.Core;
using Game.UI.Framework;
using Rules.Social;
using Rules.Tables;

namespace Game.UI.Social;

/// <summary>Keeps the words of the table of banned words out of what players write. Each screen that needs it has one.</summary>
public sealed class BannedWordFillter : Component
{
    const uint WontDo = 200020127;

    /// <summary>Puts a star for each letter of a banned word.</summary>
    public void BannedWordFilter(BannedWordDbType type, string org, out string result) =>
        result = BannedWords.FilterMethodType4(BannedWords.WordsOf(type), org);

    /// <returns>The first banned word in it, in lower case; "" if there is none.</returns>
    public string BannedWordCheck(BannedWordDbType type, string? org) =>
        BannedWords.CheckMethodType2(BannedWords.WordsOf(type), org);

    /// <summary>Whether a name or a notice is free of banned words. If it isn't, the player is told which one it has.</summary>
    public bool Accepts(string text)
    {
        var fault = FaultOf(text);
        if (fault != "")
            MessagePopupExtension.SystemDlg(fault, 3);
        return fault == "";
    }

    /// <summary>Names the banned word in it; "" if there is none.</summary>
    public string FaultOf(string text) =>
        BannedWordCheck(BannedWordDbType.Nickname, text) is not "" and var word
            ? TemplateExtension.GetTextFormat(WontDo, word)
            : "";
}

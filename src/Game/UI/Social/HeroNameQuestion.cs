using Game.Model;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Social;

/// <summary>Asks for the name of a new hero. One that won't do stays in its field, with the reason below it.</summary>
public sealed class HeroNameQuestion(
    string question, uint confirm, uint cancel, BannedWordFillter filter, Action<string> make)
{
    const uint LettersOfName = 202020002;

    string name = "";

    public void Ask() => Ask("");

    /// <summary>Another player was quicker.</summary>
    public void AskForAnother() => Ask(TemplateExtension.GetText(Texts.NameIsTaken));

    void Ask(string reason) => MessagePopupExtension.InputDlg(new InputMessage
    {
        message = question,
        placeHolder = TemplateExtension.GetText(LettersOfName),
        Written = name,
        Reason = reason,
        confirmText = TemplateExtension.GetText(confirm),
        confirmAction = Check,
        cancelText = TemplateExtension.GetText(cancel),
    });

    void Check(string written)
    {
        name = written;
        var reason = GameData.FaultOfHeroName(written) is var fault and not 0
            ? TemplateExtension.GetText(fault)
            : filter.FaultOf(written);
        if (reason != "")
            Ask(reason);
        else
            make(written);
    }
}

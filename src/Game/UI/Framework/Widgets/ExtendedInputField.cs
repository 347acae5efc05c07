using System.Text.RegularExpressions;
using Engine.UI;
using Game.UI.Account;
using Rules.Tables;

namespace Game.UI.Framework;

/// <summary>A place to write that takes no pictures: servers and other players can't read them.</summary>
public partial class ExtendedInputField : InputField
{
    const uint NoPictures = 206050014;

    /// <summary>Adds a listener, unless content has bound an operation of that name.</summary>
    public virtual void ValueChanged_AddListener(Action<string> callback)
    {
        if (!Changed.IsBoundTo(callback.Method.Name))
            Changed.Add(callback);
    }

    /// <summary>Removes a listener, or all that code has added if none is given.</summary>
    public virtual void ValueChanged_RemoveListeners(Action<string>? callback = null)
    {
        if (callback != null)
            Changed.Remove(callback);
        else
            Changed.Clear();
    }

    /// <inheritdoc cref="ValueChanged_AddListener"/>
    public virtual void EndEdit_AddListener(Action<string> callback)
    {
        if (!Ended.IsBoundTo(callback.Method.Name))
            Ended.Add(callback);
    }

    /// <inheritdoc cref="ValueChanged_RemoveListeners"/>
    public virtual void EndEdit_RemoveListeners(Action<string>? callback = null)
    {
        if (callback != null)
            Ended.Remove(callback);
        else
            Ended.Clear();
    }

    public void SetPlaceHolder(string message)
    {
        if (Placeholder is Text hint)
            hint.Value = message;
    }

    protected override void OnStart() => ValueChanged_AddListener(CheckInputString);

    public void CheckInputString(string str)
    {
        if (!Pictures().IsMatch(str))
            return;
        VezAndroidManager.Instance.ToastMessage(TemplateExtension.GetText(NoPictures));
        Value = "";
    }

    [GeneratedRegex("\uD83D[\uDC00-\uDFFF]|\uD83C[\uDC00-\uDFFF]|\uFFFD")]
    private static partial Regex Pictures();
}

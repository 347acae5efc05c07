namespace Game.UI.Framework;

/// <summary>A popup that shows a <see cref="BaseMessage"/>.</summary>
public interface IMessagePopupUI : IPopupUI, IAsks
{
    /// <summary>The back key: the answer is no, or what the only button says. Whoever asked always hears of it.</summary>
    void OnBackKey();
}

namespace Game.UI.Framework;

/// <summary>A popup that shows a <see cref="BaseMessage"/>.</summary>
public interface IMessagePopupUI : IPopupUI;

using Game.UI.Framework;

namespace Game.UI.InGame;

/// <summary>The canvas of a battle.</summary>
public class GameMainUI : BaseMainUI;

using Game.UI.Framework;

namespace Game.UI.Account;

/// <summary>The canvas of the first hero choice.</summary>
public sealed class IntroMainUI : BaseMainUI;

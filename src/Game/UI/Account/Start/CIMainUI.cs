using Game.UI.Framework;

namespace Game.UI.Account;

public sealed class CIMainUI : BaseMainUI;

using Engine.Core;
using Engine.UI;
using Rules.Tables;

namespace Game.UI.Account;

/// <summary>Gives the label on its object a text of the game when it starts.</summary>
public sealed class StringModule : Component
{
    public uint m_uStringID;

    protected override void OnStart()
    {
        if (TryGet<Text>(out var label))
            label.Value = TemplateExtension.GetText(m_uStringID);
    }
}

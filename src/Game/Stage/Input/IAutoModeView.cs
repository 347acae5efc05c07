using Game.Model;

namespace Game.Stage;

/// <summary>What shows the automatic mode among the buttons of a battle.</summary>
public interface IAutoModeView
{
    void OnSetButtonUIChange(eAutoMode mode);
}

using System.Collections;
using Engine.Core;
using Engine.Graphics;
using Game.App;
using Game.Model;

namespace Game.Render;

/// <summary>
/// Light, air, sky and weather of a scene's world, on the object "World". It holds them as plain values, which others may
/// change at any time, and tells the shaders.
/// </summary>
public sealed partial class EnvironmentUpdate : Component
{
    public BackgroundEnvironmentInfo BackgoundInfo = new();
    public CharacterEnvironmentInfo CharacterInfo = new();

    Fog? m_fog;
    GraphicOptionSetting? m_graphicOptionSetting;
    Routine? outputColorCoroutine;

    /// <summary>What the levels of quality set; null if the world has none.</summary>
    public GraphicOptionSetting? GraphicOption =>
        m_graphicOptionSetting ? m_graphicOptionSetting : m_graphicOptionSetting = Get<GraphicOptionSetting>();

    public GraphicOptionInfo? GetCurrentGraphicOptionInfo() =>
        GraphicOption ? GraphicOption.GetGraphicOptionInfo(VezDataManager.Option.GameGraphic) : null;

    /// <summary>Begins anew: the world is another one, or the player chose another quality.</summary>
    public void Refresh(GraphicOptionValue eValue)
    {
        BackgoundInfo.IsDirty = CharacterInfo.IsDirty = true;
        if (GraphicOption)
            GraphicOption.Refresh(eValue);
    }

    protected override void OnEnable()
    {
        m_fog = GetBelow<Fog>() ?? GameObject.Add<Fog>();
        BackgoundInfo.IsDirty = CharacterInfo.IsDirty = true;
        ChangeRamp(CharacterInfo.RampLookup);
        InitSky();
    }

    protected override void OnDisable() => DropSky();

    protected override void OnFrame()
    {
        BackgoundInfo.CheckDirty();
        CharacterInfo.CheckDirty();
    }

    protected override void OnPhysicsStep()
    {
        UpdateSky(Time.Delta);
        UpdateWeather(Time.Delta);
        UpdateWorld();
    }

    void UpdateWorld()
    {
        if (VezRendererManager.PropertyHashIDs is not { } ids)
            return;
        if (BackgoundInfo.IsDirty && m_fog)
            BackgoundInfo.Push(m_fog, ids);
        if (CharacterInfo.IsDirty)
            CharacterInfo.Push(ids);
    }

    // ---- What others make of it for a while

    /// <summary>Cut-scenes light bodies in their own way.</summary>
    public void ChangeRampMap(bool isCutScene)
    {
        if (CharacterInfo.RampLookup && CharacterInfo.RampLookupCut)
            ChangeRamp(isCutScene ? CharacterInfo.RampLookupCut : CharacterInfo.RampLookup);
    }

    static void ChangeRamp(Texture? ramp) => Material.Shared.Set("_RampMap", ramp);

    /// <summary>Lets the surroundings go dark, or come back; bodies stay as they are.</summary>
    public void ChangeOutputColorIntensity(float end, float duration)
    {
        if (end != BackgoundInfo.OutputColorIntensity)
            ChangeOutputColorIntensity(BackgoundInfo.OutputColorIntensity, end, duration);
    }

    public void ChangeOutputColorIntensity(float start, float end, float duration)
    {
        outputColorCoroutine?.Stop();
        outputColorCoroutine = StartRoutine(Fade());

        IEnumerator Fade()
        {
            for (var t = 0f; t < 1;)
            {
                yield return Wait.EndOfFrame;
                t = duration > 0 ? Math.Min(t + Time.Delta / duration, 1) : 1;
                BackgoundInfo.OutputColorIntensity = float.Lerp(start, end, t);
            }
        }
    }
}

using System.Numerics;
using Engine.Core;
using Engine.Graphics;

namespace Game.Render;

/// <summary>
/// The end of a body: after a moment it turns grey, sinks into the ground and is gone. It stays gone until its shaders
/// are restored.
/// </summary>
public sealed class CRTDeadRendererSetting : BorrowingRendererSetting
{
    const float Pause = 1, Length = 2;

    // The share of the look after which the body sinks.
    const float SinksFrom = 0.6f;
    const float Flat = -1.5f, Depth = -0.3f, Grey = 0.703125f;

    bool m_Squash = true;
    float time = Length;
    Vector4 m_SquashInfo;
    Routine? waiting;

    public override RendererSettingType GetRendererSettingType() => RendererSettingType.CRT_FX_Dead;

    /// <param name="squash">It sinks; otherwise it only fades.</param>
    public void ChangeDeadShader(bool squash)
    {
        m_Squash = squash;
        time = Length;
        ChangeShader("TavolenMOK/Character/Dead");
        waiting?.Stop();
        waiting = After(Pause, () => time = 0);
        if (Ids is not { } ids)
            return;
        SetColor(ids.RimColorHashID, GlobalCRTRendererSettingValue.INGAME_MONSTER_SQUASH_RIM_COLOR);
        SetVector(ids.SpecRimInfoHashID, GlobalCRTRendererSettingValue.INGAME_MONSTER_SQUASH_SPEC_RIM_INFO);
        SetColor(ids.MainColorHashID, Color.White);
        // Whoever has died before begins whole again.
        SetVector(ids.SquashInfoHashID, m_SquashInfo = default);
        SetFloat(ids.OpacityHashID, 1);
    }

    protected override void OnFrame()
    {
        if (time >= Length)
            return;
        time += Time.Delta;
        var part = Math.Min(time / Length, 1);
        var sunk = Math.Max(part - SinksFrom, 0) / (1 - SinksFrom);
        if (m_Squash)
            m_SquashInfo = new(part * Flat, Transform.Position.Y + sunk * Depth, 1, 1);
        if (Ids is not { } ids)
            return;
        SetColor(ids.MainColorHashID, Color.Lerp(Color.White, new(Grey, Grey, Grey), part));
        SetVector(ids.SquashInfoHashID, m_SquashInfo);
        SetFloat(ids.OpacityHashID, 1 - part);
    }
}

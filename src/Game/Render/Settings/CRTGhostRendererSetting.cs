namespace Game.Render;

/// <summary>Makes a body a pale ghost until it is called back.</summary>
public sealed class CRTGhostRendererSetting : BorrowingRendererSetting
{
    const float Opacity = 0.3f;

    public override RendererSettingType GetRendererSettingType() => RendererSettingType.CRT_FX_Ghost;

    public void ChangeGhostShader(bool hasBegin)
    {
        if (!hasBegin)
        {
            RestoreShader();
            return;
        }
        ChangeShader("TavolenMOK/Character/Ghost");
        if (Ids is not { } ids)
            return;
        SetFloat(ids.SaturateHashID, 0);
        SetFloat(ids.OpacityHashID, Opacity);
    }
}

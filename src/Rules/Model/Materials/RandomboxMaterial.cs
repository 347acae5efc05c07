using Rules.Tables;

namespace Rules.Model;

/// <summary>A box whose content is drawn when it is opened.</summary>
public sealed class RandomboxMaterial(OvrinCommon.Material netData) : BaseMaterial(netData)
{
    readonly RandomBoxMaterialInfo row = VezTemplateManager.RandomBoxMaterial.FindContext((uint)netData.MaterialId, true)!;

    /// <summary>The group of rewards that it draws from.</summary>
    public uint RandomRewardId => row.m_uRandomRewardTGIDRef;
}

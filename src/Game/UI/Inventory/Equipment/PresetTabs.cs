using Engine.Core;
using Game.UI.Framework;
using OvrinCommon;
using OvrinProtocol;

namespace Game.UI.Inventory;

/// <summary>The five presets of equipment.</summary>
public sealed class PresetTabs : UIEventMessageHandler
{
    [Content] TabRow m_PresetToggleGroup;

    protected override void OnCreate() => m_PresetToggleGroup.Listen<ITEM_PRESET>(OnSelectPresetToggleTab);

    protected override void OnConnect() => ShowPreset();

    public override void OnPresetChange() => ShowPreset();

    public override void OnRequestFailed(MsgID id, ErrorCode code) => ShowPreset();

    void ShowPreset() => m_PresetToggleGroup.Show((ITEM_PRESET)MyHero.SelectPresetId);

    static void OnSelectPresetToggleTab(ITEM_PRESET preset) => Web?.ReqSelectItemPreset((int)preset);
}

using Engine.Core;
using Game.App;
using Game.Battle;
using Game.UI.Framework;
using OvrinCommon;
using OvrinProtocol;

namespace Game.UI.Inventory;

/// <summary>The five presets of equipment. The hero changes its clothes when the server has agreed.</summary>
public sealed class PresetTabs : UIEventMessageHandler
{
    [Content] TabRow m_tabs;

    protected override void OnCreate() => m_tabs.Listen<ITEM_PRESET>(preset => VezNetworkManger.Web?.ReqSelectItemPreset((int)preset));

    protected override void OnConnect() => ShowPreset();

    public override void OnPresetChange()
    {
        ShowPreset();
        VezPlayerManager.Instance.DressHero();
    }

    public override void OnRequestFailed(MsgID id, ErrorCode code) => ShowPreset();

    void ShowPreset() => m_tabs.Show((ITEM_PRESET)VezDataManager.Hero.SelectPresetId);
}

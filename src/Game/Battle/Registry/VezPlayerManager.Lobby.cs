using System.Numerics;
using Engine.Assets;
using Engine.Core;
using Game.App;
using Game.Render;
using Game.Tables;

namespace Game.Battle;

// Those who stand in the lobby, or wherever heroes are chosen.
partial class VezPlayerManager
{
    /// <summary>Of the player's own heroes and partners.</summary>
    public const string OwnTag = "Pc";

    const int PlayerLayer = 10, FollowerLayer = 11;

    protected override void Init()
    {
        Layers.Name(PlayerLayer, "playerObject");
        Layers.Name(FollowerLayer, "monsterObjects");
    }

    // Indices of the account are above 0.
    static long m_lTemporarySerialID = -1;

    /// <summary>Null if there is none; never a destroyed one.</summary>
    public GameObject? GetPlayer(long lSerialID) => Find<GameObject>(m_mapUser, lSerialID);

    public GameObject? GetFollower(long lSerialID) => Find<GameObject>(m_mapFollower, lSerialID);

    public GameObject? GetHeroObject() => GetPlayer(VezDataManager.Hero.hero_idx);

    public GameObject? GetSpiritObject() => GetPlayer(VezDataManager.Hero.CreatureIdx);

    /// <summary>A hero, a partner or a spirit. Whoever had that index before gives way. Null if it has no model; the log has said so.</summary>
    public GameObject? CreatePlayer(long lSerialID, uint uiUnitCode, Vector3 v3Pos, Quaternion qRot, string szTagName)
    {
        var row = VezTemplateManager.PC.GetPCInfo(uiUnitCode);
        if (row == null || Make(GetModelPath(row), v3Pos, qRot) is not { } made)
        {
            VezLogManager.Error("unitCode={0} is null.", uiUnitCode);
            return null;
        }
        made.Tag = szTagName;
        made.GetOrAdd<LobbyPlayerLifeObject>().SetInfo(lSerialID, uiUnitCode, true);
        GameObjectFactory.SetLayerRecursively(made, PlayerLayer);
        RemovePlayer(lSerialID);
        AddPlayer(lSerialID, made);
        if (szTagName == OwnTag && row.m_eChangeType == CharacterType.HERO)
            SetMainPlayer(made);
        return made;
    }

    /// <summary>The same for somebody whom the account does not have.</summary>
    public GameObject? CreateTemporaryPlayer(uint uiUnitCode, Vector3 v3Pos, Quaternion qRot, string szTagName) =>
        CreatePlayer(--m_lTemporarySerialID, uiUnitCode, v3Pos, qRot, szTagName);

    /// <summary>Partners look as their core has made them; spirits have the bodies of monsters.</summary>
    static string GetModelPath(PCInfo row) => row.m_eChangeType switch
    {
        CharacterType.SPIRIT_MOB => GetMonsterPath(row.m_szModelFile),
        CharacterType.SPIRIT when VezDataManager.User.GetHero((CharacterConstant)row.m_uChangeTargetID)?.GuardianCoreStat.CostumeModelPath
            is { Length: > 0 } costume => "Player/" + costume,
        _ => "Player/" + row.m_szModelFile,
    };

    /// <summary>A monster may have a finer model for being looked at.</summary>
    static string GetMonsterPath(string model) => Content.Exists<GameObject>($"Monster/{model}_Lobby") ? $"Monster/{model}_Lobby" : "Monster/" + model;

    public GameObject? CreateFollower(long lSerialID, uint uiUnitCode, Vector3 v3Pos, Quaternion qRot)
    {
        var model = VezTemplateManager.Monster.GetMonsterResInfo(uiUnitCode)?.m_szModelFile;
        if (model == null || Make(GetMonsterPath(model), v3Pos, qRot) is not { } made)
        {
            VezLogManager.Error("unitCode={0} is null.", uiUnitCode);
            return null;
        }
        made.GetOrAdd<LobbyPlayerLifeObject>().SetInfo(lSerialID, uiUnitCode, false);
        GameObjectFactory.SetLayerRecursively(made, FollowerLayer);
        AddFollower(lSerialID, made);
        return made;
    }

    static GameObject? Make(string path, Vector3 place, Quaternion turn) => VezAssetBundleManager.Instantiate(path, place, turn);

    /// <summary>The server has given somebody who was only looked at to the account.</summary>
    public bool ChangeToProperIdx(long tempIdx, long lProperIdx)
    {
        if (!m_mapUser.Remove(tempIdx, out var player))
        {
            VezLogManager.Error("The temporary player object for that id \"{0}\" does not exist", tempIdx);
            return false;
        }
        player.Get<LobbyPlayerLifeObject>()!.ChangeSerialID(lProperIdx);
        m_mapUser[lProperIdx] = player;
        return true;
    }

    public void RemovePlayer(long lSerialID)
    {
        if (m_mapUser.Remove(lSerialID, out var player))
            Dismiss(player);
    }

    public void RemoveAllLobbyFollower()
    {
        foreach (var follower in m_mapFollower.Values)
            Dismiss(follower);
        m_mapFollower.Clear();
    }

    /// <summary>What stays with an actor goes with it.</summary>
    static void Dismiss(GameObject actor)
    {
        if (VezEffectManager.IsInstance())
            VezEffectManager.Instance.StopAllLoopEffectRef(actor);
        Destroy(actor);
    }

    /// <summary>The hero looks as the model says, whatever it had tried on.</summary>
    public void DressHero()
    {
        foreach (var outfit in VezDataManager.Hero.GetOutfits().Values)
            if (outfit != null)
                EquipOutfit(outfit, false);
    }

    public void SetVisibleSpirit(bool isVisible) => GetSpiritScript<LobbyPlayerLifeObject>()?.SetVisible(isVisible);
}

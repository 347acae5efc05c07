using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Game.App;
using Game.Render;
using Rules.Failures;
using Rules.Model;
using Rules.Tables;

namespace Game.Battle;

/// <summary>Puts clothes and weapons on a hero's model: clothes follow the hero's own bones, weapons hang in the hands.</summary>
public sealed class EquipExChanger
{
    const string WEAPON = "WEAPON", ARMOR = "ARMOR", GLOVES = "GLOVES", HELMET = "HELMET", SHOES = "SHOES";
    const string DefaultPath = "Player/";

    /// <summary>The trail of blows hangs in the hand, too, and stays whatever is held there.</summary>
    public const string Trail = "WeaponTrail";

    const string GlovesRoot = "Bip001 Neck", Combined = "mesh_combined";

    readonly GameObject? m_goTpose, m_goMeshRoot, m_goProp1, m_goProp2;

    public EquipExChanger(GameObject goCharObj)
    {
        if (goCharObj.Transform.Find("Player") is not { } player)
            return;
        foreach (var below in player.GameObject.GetAllBelow<Transform>())
        {
            var name = below.Name.ToLowerInvariant();
            if (name.Contains("t_pose"))
                m_goTpose = below.GameObject;
            else if (name.Contains("meshroot"))
                m_goMeshRoot = below.GameObject;
            else if (name.Contains("prop1"))
                m_goProp1 = below.GameObject;
            else if (name.Contains("prop2"))
                m_goProp2 = below.GameObject;
        }
    }

    public static bool IsWeapon(OutfitData data) =>
        data.ItemType is ItemType.ITEM_WEAPON or ItemType.ITEM_COSTUME_WEAPON;

    public static bool IsDefenceEquipment(OutfitData data) => !IsWeapon(data) && GetNameLink(data.EquipSlot) != "";

    /// <summary>Puts one piece on, in the place of what was there.</summary>
    public void Equip(OutfitData data)
    {
        if (IsWeapon(data))
            ChangeWeapon(data);
        else if (IsDefenceEquipment(data))
            ChangeEquipParts(data);
    }

    /// <summary>What the objects of a slot have in their names; "" for slots that show nothing.</summary>
    public static string GetNameLink(ItemEquipSlotType eSlotType) => OutfitData.GetOutfitSlotType(eSlotType) switch
    {
        OutfitSlot.Weapon => WEAPON,
        OutfitSlot.Helmet => HELMET,
        OutfitSlot.Armor => ARMOR,
        OutfitSlot.Gloves => GLOVES,
        OutfitSlot.Shoes => SHOES,
        _ => "",
    };

    // ---- Weapons

    /// <summary>The path names a model for each hand, "0" for an empty one.</summary>
    public void ChangeWeapon(OutfitData data)
    {
        DeleteWeapon();
        var models = data.ModelPath.Split(',', StringSplitOptions.TrimEntries);
        Hold(m_goProp1, models[0], data);
        Hold(m_goProp2, models.Length > 1 ? models[1] : "0", data);
    }

    /// <param name="hand">0 for the right one, 1 for the left one.</param>
    public GameObject? FindWeapon(int hand)
    {
        var prop = hand switch { 0 => m_goProp1, 1 => m_goProp2, _ => null };
        return prop ? FindChildObj(prop.Transform, WEAPON)?.GameObject : null;
    }

    void DeleteWeapon()
    {
        EngineObject.DestroyNow(FindWeapon(0));
        EngineObject.DestroyNow(FindWeapon(1));
    }

    static void Hold(GameObject? hand, string model, OutfitData data)
    {
        if (!hand || model == "0")
            return;
        var weapon = Load(DefaultPath + model, hand.Transform);
        weapon.Transform.LocalPosition = Vector3.Zero;
        weapon.Transform.LocalRotation = Quaternion.Identity;
        weapon.Transform.LocalScale = Vector3.One;
        foreach (var part in weapon.GetAllBelow<Transform>(inactive: true))
            part.GameObject.Layer = hand.Layer;
        if (weapon.GetBelow<MeshRenderer>(inactive: true) is { } renderer)
            SetTexture(renderer, data);
    }

    // ---- Clothes

    public void ChangeEquipParts(OutfitData data) => PutOn(data);

    /// <summary>Puts on all pieces that wait as one mesh, in the place of the last such.</summary>
    public void EquipAll(Queue<OutfitData> que)
    {
        OutfitData[] pieces = [.. que];
        que.Clear();
        if (!m_goMeshRoot)
            return;
        SkinnedMeshRenderer[] parts = [.. pieces.Where(IsDefenceEquipment).SelectMany(PutOn)];
        DeleteEquipParts(Combined);
        if (parts.Length < 2 || SkinnedMeshCombiner.CombineEX(parts, m_goMeshRoot) is not { } whole)
            return;
        whole.Name = Combined;
        whole.TakesShadow = false;
        foreach (var part in parts)
            EngineObject.DestroyNow(part.GameObject);
    }

    List<SkinnedMeshRenderer> PutOn(OutfitData data)
    {
        List<SkinnedMeshRenderer> parts = [];
        if (!m_goTpose || !m_goMeshRoot)
            return parts;
        var model = GetValidObject(data);
        DeleteEquipParts(GetNameLink(data.EquipSlot));
        foreach (var renderer in WornParts(model, data))
            parts.Add(EquipParts(renderer, data));
        EngineObject.DestroyNow(model);
        return parts;
    }

    /// <summary>What is put on of a model: all of a costume, and of other pieces as much as their row says.</summary>
    static IEnumerable<SkinnedMeshRenderer> WornParts(GameObject model, OutfitData data)
    {
        var all = model.GetAllBelow<SkinnedMeshRenderer>(inactive: true);
        if (data.IsCostume || data.AddModelFile == 2)
            return all;
        return data.AddModelFile == 1 ? all.Where(part => part.Name.EndsWith('1')).Take(1) : [];
    }

    /// <summary>Removes the objects of a slot; without a name, all that the body wears.</summary>
    public void DeleteEquipParts(string szPart)
    {
        if (szPart == "")
            Log.Error("Check Part : " + szPart);
        if (m_goMeshRoot)
            while (FindChildObj(m_goMeshRoot.Transform, szPart) is { } old)
                EngineObject.DestroyNow(old.GameObject);
    }

    /// <summary>A copy of a part that follows the hero's bones instead of its own.</summary>
    SkinnedMeshRenderer EquipParts(SkinnedMeshRenderer source, OutfitData data)
    {
        var part = new GameObject(source.Name, m_goMeshRoot!.Transform) { Layer = m_goMeshRoot.Layer };
        var renderer = part.Add<SkinnedMeshRenderer>();
        var bones = m_goTpose!.Transform.Find("Bip001");
        renderer.Bones = Array.ConvertAll(source.Bones, bone => FindBone(bones, bone.Name)!);
        var root = source.RootBone ? source.RootBone.Name : "";
        renderer.RootBone = FindBone(bones, GetNameLink(data.EquipSlot) == GLOVES ? GlovesRoot : root);
        renderer.Mesh = source.Mesh;
        renderer.SharedMaterials = source.SharedMaterials;
        renderer.TakesShadow = false;
        SetTexture(renderer, data);
        return renderer;
    }

    static Transform? FindBone(Transform? bones, string name) =>
        bones && bones.Name != name ? bones.FindDescendant(name) : bones;

    /// <summary>A copy of the piece's model, the simple one where many are seen at once.</summary>
    static GameObject GetValidObject(OutfitData data)
    {
        var path = DefaultPath + data.ModelPath;
        var isSimple = VezSceneManager.IsInstance() && VezSceneManager.Instance.IsSceneUseLOD();
        var simple = isSimple ? VezAssetBundleManager.Instantiate(path + "_LOD") : null;
        var model = simple ?? Load(path, null);
        if (model.Name.Contains(GetNameLink(data.EquipSlot), StringComparison.OrdinalIgnoreCase))
            return model;
        EngineObject.DestroyNow(model);
        throw new ClientException.ResourceDoesNotMatchContext(data.ModelPath, eTemplateType.eItemEquip);
    }

    // ---- Both

    static GameObject Load(string path, Transform? parent) =>
        VezAssetBundleManager.Instantiate(path, parent) ?? throw new ClientException.ResourceLoadFail(path);

    static void SetTexture(Renderer renderer, OutfitData data)
    {
        if (data.TexturePath is "" or "0"
            || VezAssetBundleManager.ResourcesLoad<Texture>(DefaultPath + "Texture/" + data.TexturePath) is not { } texture)
            return;
        if (renderer.Material is { } own)
            own.Texture = texture;
    }

    static Transform? FindChildObj(Transform parent, string part)
    {
        for (var i = 0; i < parent.ChildCount; i++)
        {
            var child = parent.GetChild(i);
            if (child.Name != Trail && child.Name.Contains(part, StringComparison.OrdinalIgnoreCase))
                return child;
        }
        return null;
    }
}

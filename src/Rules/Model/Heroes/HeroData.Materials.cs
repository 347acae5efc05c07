/*
 * Keeps the hero's stacks of materials in one map by the server's index, which the lookups below
 * search by index, by row id or by kind. AddMaterial and UpdateMaterial hand over to each other:
 * the first passes on an index that is held, the second one that isn't, so neither call can go
 * round in circles. Both also keep the session's marks for new items in step, and these go by row
 * id, not by index.
 */
using OvrinCommon;
using Rules.Tables;

namespace Rules.Model;

/// <summary>What lies in the storage box.</summary>
partial class HeroData
{
    /// <summary>By the server's index.</summary>
    public readonly OrderedDictionary<long, IMaterial> MapMaterial = [];

    public void AddMaterials(IEnumerable<Material> datas, bool bSetNew) =>
        Each(datas, data => AddMaterial(data, bSetNew));

    /// <summary>Files a new stack. One of an index that is held already takes the new count instead.</summary>
    public IMaterial? AddMaterial(Material? data, bool bSetNew)
    {
        // A count below 1 ends here even for an index that is held, whose stack stays untouched.
        // Only UpdateMaterial takes stacks out.
        if (data == null || data.MaterialEa < 1)
            return null;
        // From here bSetNew no longer matters: UpdateMaterial marks the stack as new when its
        // count grows.
        if (MapMaterial.ContainsKey(data.MaterialIdx))
            return UpdateMaterial(data);
        if (CreateMaterial(data) is not { } material)
        {
            VezLogManager.Error("정의 되지 않은 MaterialMainType입니다! : {0}", (MaterialMainType)data.MainType);
            return null;
        }
        MapMaterial.Add(data.MaterialIdx, material);
        if (bSetNew)
            Session.AddNewStorageItemId(material.TemplateId);
        return material;
    }

    /// <summary>
    /// A new main type needs an arm here, or its stacks are logged and dropped.
    /// </summary>
    static BaseMaterial? CreateMaterial(Material data) => (MaterialMainType)data.MainType switch
    {
        MaterialMainType.ENCHANT => new EnchantMaterial(data),
        MaterialMainType.RANDOM_BOX => new RandomboxMaterial(data),
        MaterialMainType.CORE_ENCHANT => new ItemCoreEnchantMaterial(data),
        MaterialMainType.COMMON or MaterialMainType.MANUFACTURE or MaterialMainType.SKILL
            or MaterialMainType.SELL or MaterialMainType.EVENT_MONEY => new CommonMaterial(data),
        _ => null,
    };

    /// <summary>The new count of a stack, or a new stack. None is left when the count is 0.</summary>
    public IMaterial? UpdateMaterial(Material? data)
    {
        if (data == null)
            return null;
        if (!MapMaterial.TryGetValue(data.MaterialIdx, out var material))
        {
            // A second stack of the same row is only logged, then filed beside the first.
            if (GetMaterial((uint)data.MaterialId) is { } twin)
                VezLogManager.Error("마테리얼템플릿ID : {0}\n현재 보유 중인 마테리얼 Idx : {1}\n서버에서 받은 Idx : {2}",
                    data.MaterialId, twin.ServerIdx, data.MaterialIdx);
            return AddMaterial(data, true);
        }
        if (data.MaterialEa < 1)
        {
            MapMaterial.Remove(data.MaterialIdx);
            Session.RemoveNewStorageItemId(material.TemplateId);
            return null;
        }
        // Read before UpdateData changes the stack in place. Going from 5 to 8 marks it as new,
        // from 8 to 5 doesn't.
        var before = material.Count;
        material.UpdateData(data);
        if (material.Count > before)
            Session.AddNewStorageItemId(material.TemplateId);
        return material;
    }

    public void UpdateMaterials(IEnumerable<Material>? datas) => Each(datas, data => UpdateMaterial(data));

    public IEnumerable<IStorable> GetStorablesByCategory(StorageCategory cat) =>
        MapMaterial.Values.Where(m => m.StorageCategory == cat);

    public IStorable? GetStorableItem(long idx) => MapMaterial.GetValueOrDefault(idx);

    public IMaterial? GetMaterial(uint uid)
    {
        foreach (var material in MapMaterial.Values)
            if (material.TemplateId == uid)
                return material;
        return null;
    }

    /// <summary>
    /// Counts the first stack of the row only: with stacks of 3 and 5 it gives 3, while
    /// GetMaterialCountOfType adds up to 8.
    /// </summary>
    public int GetMaterialCount(uint uid) => GetMaterial(uid)?.Count ?? 0;

    public int GetMaterialCountOfType(MaterialMainType mainType) =>
        GetMaterials<IMaterial>(mainType).Sum(stack => stack.Count);

    /// <summary>How much the hero has of the money of an event.</summary>
    public int GetEventMoneyValue(uint uid) => GetMaterialCount(uid);

    /// <summary>
    /// Runs over the live map while it is enumerated, so copy the result before adding or removing
    /// stacks in a loop.
    /// </summary>
    public IEnumerable<IMaterial> GetMaterials(MaterialMainType mainType, MaterialSubType subType) =>
        MapMaterial.Values.Where(m => m.MainType == mainType && m.SubType == subType);

    /// <summary>The first stack of that kind, if it is a T.</summary>
    public T? GetMaterial<T>(MaterialMainType mainType, MaterialSubType subType) where T : class, IMaterial =>
        GetMaterials(mainType, subType).FirstOrDefault() as T;

    public T? GetMaterial<T>(uint uid) where T : class, IMaterial => GetMaterial(uid) as T;

    /// <summary>
    /// The argument's type picks the overload: a uint is a row id, a long or an int variable the
    /// server's index.
    /// </summary>
    public T? GetMaterial<T>(long idx) where T : class, IMaterial => MapMaterial.GetValueOrDefault(idx) as T;

    public IEnumerable<T> GetMaterials<T>(MaterialMainType mainType) where T : class, IMaterial =>
        MapMaterial.Values.Where(m => m.MainType == mainType).OfType<T>();
}

using Rules.Tables;

namespace Rules.Model;

/// <summary>What lies in the storage box.</summary>
public interface IStorable : ITemplateData, ISellable
{
    StorageCategory StorageCategory { get; }

    MaterialMainType MainType { get; }
}

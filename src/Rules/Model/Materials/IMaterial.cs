using Rules.Tables;

namespace Rules.Model;

/// <summary>A stack of something that is used up: for crafting, enhancing, opening, selling.</summary>
public interface IMaterial : INetData<OvrinCommon.Material>, IStorable
{
    /// <summary>The kind of hero that it is for.</summary>
    CharacterConstant Character { get; }

    MaterialSubType SubType { get; }

    MaterialGrade MatGrade { get; }

    /// <summary>The row that says where it is found.</summary>
    uint RootInfoId { get; }
}

using Rules.Tables;

namespace Rules.Model;

/// <summary>How good a drawn card is, for the show before it is turned.</summary>
public sealed class GachaGradeAttributeData(OvrinCommon.GachaGradeInfo info) : BaseNetData
{
    public GradeType GachaGradeType = (GradeType)info.Grade;
    public ItemAttribute GachaItemAttribute = (ItemAttribute)info.ItemAttribute;
}

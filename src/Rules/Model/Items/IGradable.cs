using Rules.Tables;

namespace Rules.Model;

public interface IGradable
{
    GradeType Grade { get; }
}

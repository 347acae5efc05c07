/*
 * Lets code read a grade without knowing the concrete type.
 */
using Game.Tables;

namespace Game.Model;

public interface IGradable
{
    GradeType Grade { get; }
}

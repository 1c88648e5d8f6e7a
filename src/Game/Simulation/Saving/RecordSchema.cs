using System.Runtime.CompilerServices;

namespace Studio.Game;

/// <summary>
/// Builds what describes the game's records. The services have records of their own, and two descriptions that are built at the same time
/// can break each other for good: so this comes first.
/// </summary>
public static class RecordSchema
{
    public static void Build()
    {
        foreach (var type in typeof(RecordSchema).Assembly.GetTypes().Where(type => type is { IsAbstract: true, IsSealed: true } && type.Name.EndsWith("Reflection", StringComparison.Ordinal)))
        {
            RuntimeHelpers.RunClassConstructor(type.TypeHandle);
        }
    }
}

using System.Runtime.CompilerServices;

namespace Studio.Game;

/// <summary>
/// Initializes the protobuf descriptors of the game's records. Must run before the services initialize theirs, because concurrent initialization can
/// permanently break both.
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

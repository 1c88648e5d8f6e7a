namespace Studio.Engine;

/// <summary>The game's main style sheet, read on first use.</summary>
public static class StyleSheets
{
    private static readonly Dictionary<string, Type> Kinds = new() { ["Surface"] = typeof(SurfaceStyle), ["Text"] = typeof(TextStyle), ["Particles"] = typeof(ParticleStyle) };
    private static StyleSheet? _default;

    public static StyleSheet Default => _default ??= Read();

    /// <summary>Clears the cache, so that a changed file is read again.</summary>
    public static void Forget() => _default = null;

    private static StyleSheet Read() => new(Path.Combine(AssetFolder.Default.Root, "UI", "Styles.xml"), Kinds);
}

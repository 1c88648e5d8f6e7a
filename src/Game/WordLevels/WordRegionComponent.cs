namespace Studio.Game;

/// <summary>A part of the world with some stages.</summary>
public sealed partial class WordRegionComponent
{
    /// <summary>The name of the template of a region, by its number.</summary>
    public static string IdToEtid(int id) => $"e_word_region_{id:0000}";
}

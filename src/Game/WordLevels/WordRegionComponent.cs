namespace Studio.Game;

/// <summary>A region of the world with some stages.</summary>
public sealed partial class WordRegionComponent
{
    /// <summary>Returns the name of a region's template by its number.</summary>
    public static string IdToEtid(int id) => $"e_word_region_{id:0000}";
}

using System.Text.Json.Nodes;

namespace Studio.Backend;

/// <summary>The prizes of a league's leaderboard. Each prize is for a range of positions, starting at 0.</summary>
internal static class LeaguePrizes
{
    private static readonly (int First, int Last, string Chest)[] _places =
        [(0, 0, "royal"), (1, 1, "gold"), (2, 2, "silver"), (3, 4, "wood"), (5, 9, "wood")];

    /// <summary>Returns all prizes of a tier, in the format that games read.</summary>
    public static JsonObject ToJson(LeagueTier tier) => new() { ["Tiers"] = new JsonArray([.. tier.Prizes.Select((_, prize) => Write(tier, prize))]) };

    /// <summary>Returns the prize for a position, or null if there is none.</summary>
    public static JsonObject? Find(LeagueTier tier, int position) =>
        Array.FindIndex(_places, places => places.First <= position && position <= places.Last) is var prize and >= 0 && prize < tier.Prizes.Length
            ? Write(tier, prize)
            : null;

    private static JsonObject Write(LeagueTier tier, int prize) =>
        new EventPrize(_places[prize].Chest, tier.Prizes[prize], _places[prize].First, _places[prize].Last).ToJson();
}

/*
 * Fills one leaderboard row from an entry, and leaves the row untouched when it is handed the same
 * entry object again.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>A row of the word game's leaderboard. The player's own row is highlighted.</summary>
public sealed class LetrixLeaderboardCellView : Component
{
    public SceneObject MeContainer = null!;
    public PlayerRow PlayerProfile = null!;

    private LetrixLeaderboardCellData? _data;

    public void SetData(LetrixLeaderboardCellData data)
    {
        // Compares references, not the record's values, so a reloaded entry with equal contents is
        // still drawn again.
        if (ReferenceEquals(_data, data))
        {
            return;
        }

        _data = data;
        MeContainer.SetActive(data.PlayerProfile.IsMe);
        (PlayerProfile.Place, PlayerProfile.Text, PlayerProfile.Amount) = (data.Rank, Game.PlayerProfile.GetDisplayName(data.PlayerProfile), data.Score);
        PlayerProfile.Avatar.Show(data.PlayerProfile);
    }
}

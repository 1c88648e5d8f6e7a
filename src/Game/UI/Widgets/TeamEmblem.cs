using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows a team's emblem, or hides itself if there is none.</summary>
public sealed class TeamEmblem : Component
{
    public SceneObject TeamIconHolder = null!;

    /// <param name="guildId">The team's id; 0 for no team.</param>
    public async Task LoadEmblem(long guildId, string? teamEmblem)
    {
        TeamIconHolder.DestroyAllChildren();
        bool isShown = guildId > 0 && !string.IsNullOrEmpty(teamEmblem);
        SceneObject.SetActive(isShown);
        if (isShown)
        {
            await UIUtils.LoadEmblem(teamEmblem, TeamIconHolder);
        }
    }
}

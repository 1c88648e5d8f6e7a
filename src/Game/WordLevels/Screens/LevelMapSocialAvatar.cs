using Studio.Engine;

namespace Studio.Game;

/// <summary>The picture of another player on a map of levels.</summary>
public sealed class LevelMapSocialAvatar : Component
{
    public RoundAvatar IconContainer = null!;

    /// <summary>Called when the picture is tapped.</summary>
    public Action<LevelMapSocialAvatar>? ClickHandler { get; set; }

    public PlayerProfile? CurrentProfile { get; private set; }

    public void Render(PlayerProfile profile)
    {
        CurrentProfile = profile;
        IconContainer.Show(profile);
    }

    private void OnClick() => ClickHandler?.Invoke(this);
}

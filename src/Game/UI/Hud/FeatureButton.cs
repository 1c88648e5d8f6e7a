using Studio.Engine;

namespace Studio.Game;

/// <summary>The visible parts of a button in the feature bar.</summary>
public sealed class FeatureButton : Component
{
    public Picture Icon = null!;
    public TextLabel Label = null!;
    public SceneObject BadgeContainer = null!;
    public TextLabel BadgeText = null!;
    public SceneObject? PlaceContainer;
    public TextLabel? PlaceText;

    /// <summary>Shows the number of things that are waiting for the player; 0 for none.</summary>
    /// <param name="isNew">Whether the player has never opened the feature.</param>
    public void ShowBadge(int count, bool isNew)
    {
        BadgeContainer.SetActive(count > 0 || isNew);
        BadgeText.Text = count > 0 ? StringUtils.FormatNumber(count) : "!";
    }

    /// <summary>Shows the player's rank on a leaderboard, starting at 1; 0 for none.</summary>
    public void ShowPlace(int place)
    {
        PlaceContainer.SafeSetActive(place > 0);
        PlaceText.SafeSetText("#" + StringUtils.FormatNumber(place));
    }

    private Task OnClicked() => GetComponent<FeatureBarButton>()?.OnTapped() ?? Task.CompletedTask;
}

using Studio.Engine;

namespace Studio.Game;

/// <summary>The visible parts of a button in the feature bar.</summary>
public sealed class FeatureButton : Component
{
    public Picture Icon = null!;
    public TextLabel Label = null!;
    public SceneObject BadgeContainer = null!;
    public TextLabel BadgeText = null!;

    /// <summary>Shows the number of things that are waiting for the player; 0 for none.</summary>
    /// <param name="isNew">Whether the player has never opened the feature.</param>
    public void ShowBadge(int count, bool isNew)
    {
        BadgeContainer.SetActive(count > 0 || isNew);
        BadgeText.Text = count > 0 ? StringUtils.FormatNumber(count) : "!";
    }

    private Task OnClicked() => GetComponent<FeatureBarButton>()?.OnTapped() ?? Task.CompletedTask;
}

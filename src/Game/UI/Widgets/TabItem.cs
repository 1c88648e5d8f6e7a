using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>A tab in the bar at the bottom. The selected one is raised.</summary>
public sealed class TabItem : Component
{
    public Panel Raised = null!;
    public Picture Icon = null!;
    public Label Label = null!;

    private const float WidestRaised = 200;

    private bool _isChosen;

    /// <summary>Limits the raised panel to the tab's width, so that it doesn't cover other tabs.</summary>
    public void Fit() => Raised.Transform.Width = MathF.Min(WidestRaised, Transform.Width);

    public void Choose(bool isChosen, bool moves = true)
    {
        if (_isChosen == isChosen)
        {
            return;
        }

        _isChosen = isChosen;
        float seconds = moves ? 0.25f : 0;
        ShowRaised(isChosen, seconds);
        Label.Style = App.Styles.Get<TextStyle>(isChosen ? "tab-selected" : "tab");
        Label.Transform.MoveYTo(isChosen ? -120 : -132, seconds);
        // The icon gets its final size immediately, so that it is sharp, and its scale is animated.
        float size = isChosen ? 112 : 84;
        Icon.Shadow = isChosen ? 6 : 0;
        Icon.Transform.LocalScale *= Icon.Transform.Width / size;
        Icon.Transform.SetSize(new Vector2(size));
        Icon.Transform.ScaleTo(1, seconds).Ease(Ease.OutBack);
        Icon.Transform.MoveYTo(isChosen ? -40 : -64, seconds).Ease(Ease.OutBack);
    }

    private void ShowRaised(bool isChosen, float seconds)
    {
        Raised.KillTweens();
        if (isChosen)
        {
            Raised.SceneObject.SetActive(true);
            Raised.Transform.LocalScale = new Vector3(0.7f);
            Raised.Transform.ScaleTo(1, seconds).Ease(Ease.OutBack);
        }

        Raised.Alpha = isChosen ? 0 : 1;
        Raised.FadeTo(isChosen ? 1 : 0, seconds / 3).OnComplete(() => Raised.SceneObject.SetActive(isChosen));
    }
}

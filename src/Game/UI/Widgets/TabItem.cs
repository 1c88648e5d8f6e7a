using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>One entry of the bar at the bottom; the chosen one stands out of it.</summary>
public sealed class TabItem : Component
{
    public Panel Raised = null!;
    public Picture Icon = null!;
    public Label Label = null!;

    private const float WidestRaised = 200;

    private bool _isChosen;

    /// <summary>The chosen one covers none beside it, however many there are.</summary>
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
        // The icon has its new size at once, so that it is sharp, and grows or shrinks into it.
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

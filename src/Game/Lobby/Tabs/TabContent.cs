using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>What one tab of a tab bar shows.</summary>
public class TabContent : Component
{
    private const float ComeInSeconds = 0.25f;
    private const float ComeInWay = 200;
    private const float FadeSeconds = 0.12f;

    public event Action? OnDisplayed;

    public event Action? OnHidden;

    /// <summary>The button that shows it.</summary>
    public TabButton? Button { get; protected set; }

    /// <summary>The tab that its bar has chosen; the one before may still be fading.</summary>
    public bool IsOpen => SceneObject.IsWanted();

    /// <summary>The player looks at this tab, and can be spoken to.</summary>
    public bool CanSpeak => !IsDestroyed && IsActiveAndEnabled && IsOpen && GetComponentInParent<ScreenView>() is { CanSpeak: true };

    public virtual void Init(TabButton button) => Button = button;

    public virtual void Display()
    {
        OnDisplayed?.Invoke();
        SceneObject.FadeActive(true, FadeSeconds);
    }

    public virtual void Hide()
    {
        OnHidden?.Invoke();
        SceneObject.FadeActive(false, FadeSeconds);
    }

    /// <summary>Glides into its place, in which it fills its parent.</summary>
    /// <param name="side">-1 from the left, 1 from the right.</param>
    public void ComeIn(float side)
    {
        Transform.KillTweens();
        Transform.AnchoredPosition = new Vector2(side * ComeInWay, 0);
        Transform.MoveXTo(0, ComeInSeconds).Ease(Ease.OutCubic);
        var group = SceneObject.GetOrAddComponent<CanvasGroup>();
        group.Alpha = 0;
        group.FadeTo(1, FadeSeconds);
    }

    /// <summary>The back key, before it leads away from the tab; true when it had something to close there.</summary>
    public virtual bool OnEscapePressed() => false;

    /// <summary>The moment for what the tab tells the player by itself.</summary>
    public virtual Task PromptInterstitial() => Task.CompletedTask;
}

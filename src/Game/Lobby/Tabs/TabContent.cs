using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>The content of a tab.</summary>
public class TabContent : Component
{
    private const float ComeInSeconds = 0.25f;
    private const float ComeInWay = 200;
    private const float FadeSeconds = 0.12f;

    public event Action? OnDisplayed;

    public event Action? OnHidden;

    /// <summary>The tab's button.</summary>
    public TabButton? Button { get; protected set; }

    /// <summary>True if this is the active tab. The previous one may still be fading out.</summary>
    public bool IsOpen => SceneObject.IsWanted();

    /// <summary>True if this tab is visible, and no dialog or tutorial is open.</summary>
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

    /// <summary>Slides the content into its place.</summary>
    /// <param name="side">-1 to slide in from the left, 1 from the right.</param>
    public void ComeIn(float side)
    {
        Transform.KillTweens();
        Transform.AnchoredPosition = new Vector2(side * ComeInWay, 0);
        Transform.MoveXTo(0, ComeInSeconds).Ease(Ease.OutCubic);
        var group = SceneObject.GetOrAddComponent<CanvasGroup>();
        group.Alpha = 0;
        group.FadeTo(1, FadeSeconds);
    }

    /// <summary>Called when the back key is pressed, before it returns to the home tab. Returns true if the tab has handled it.</summary>
    public virtual bool OnEscapePressed() => false;

    /// <summary>Called when the tab can show its own prompts.</summary>
    public virtual Task PromptInterstitial() => Task.CompletedTask;
}

/*
 * Animates a screen in or out. Show and Hide await Transition, which picks a swipe or a fade, and
 * only then mark the screen as shown or deactivate it. Both animations share the position, alpha
 * and input flags of one screen, so each first resets the property that the other may have left
 * changed.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>The transitions between screens.</summary>
public abstract partial class ScreenView
{
    public const float TransitionDuration = 0.3f;

    public CanvasGroup CanvasGroup => SceneObject.GetOrAddComponent<CanvasGroup>();

    private float ScreenWidth => SceneBindings.Instance?.UI.SceneCanvas.Transform.Width ?? EngineApp.ScreenSize.X;

    /// <summary>
    /// An unlisted type completes at once and leaves position, alpha and input as they were.
    /// </summary>
    public Task Transition(bool show, bool back, bool immediate, TransitionType transitionType) => transitionType switch
    {
        TransitionType.Swipe => TransitionSwipe(show, back, immediate),
        TransitionType.Fade => TransitionFade(show, immediate),
        _ => Task.CompletedTask,
    };

    /// <summary>Screens move to the left when going forwards, and to the right when going back.</summary>
    public async Task TransitionSwipe(bool show, bool back, bool immediate)
    {
        // With a width of 1080, going forwards brings the new screen from 1080 to 0 and sends the
        // old one from 0 to -1080. Going back flips both signs.
        float way = back ? -ScreenWidth : ScreenWidth;
        float target = show ? 0 : -way;
        // An earlier fade-out leaves alpha at 0, which would make the swipe invisible.
        CanvasGroup.Alpha = 1;
        if (!immediate)
        {
            SetInputEnabled(false);
            Transform.AnchoredPosition = Transform.AnchoredPosition with { X = show ? way : 0 };
            await Transform.MoveXTo(target, TransitionDuration).Ease(Ease.OutQuint).Ended;
            // The screen can be destroyed during the await, and must not be touched afterwards.
            if (IsDestroyed)
            {
                return;
            }
        }

        Transform.AnchoredPosition = Transform.AnchoredPosition with { X = target };
        SetInputEnabled(show);
    }

    public async Task TransitionFade(bool show, bool immediate)
    {
        // An earlier swipe may have left the screen beside the visible area.
        Transform.AnchoredPosition = Transform.AnchoredPosition with { X = 0 };
        float target = show ? 1 : 0;
        if (immediate)
        {
            CanvasGroup.Alpha = target;
            SetInputEnabled(true);
            return;
        }

        SetInputEnabled(false);
        CanvasGroup.Alpha = 1 - target;
        await CanvasGroup.FadeTo(target, TransitionDuration).Ease(Ease.OutQuint).Ended;
        if (!IsDestroyed)
        {
            SetInputEnabled(show);
        }
    }

    public void SetInputEnabled(bool enabled)
    {
        CanvasGroup.IsInteractable = enabled;
        CanvasGroup.BlocksTouches = enabled;
    }
}

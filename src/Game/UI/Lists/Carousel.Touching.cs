/*
 * Turns sideways drags into page turns, and turns pages by itself from Update once the carousel
 * has been left alone long enough. Pointer events go through Touch, which stores the state and
 * time that Update then checks. Both ways of turning wait while _isTurning is set.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Handles swipes, and turns the pages automatically while nobody touches them.</summary>
public sealed partial class Carousel : IPointerDown, IPointerUp, IDrag
{
    private bool _isTouchActive;
    private bool _isSwiped;
    private double _lastTouch = double.MinValue;
    private double _lastRotation = double.MinValue;
    /// <summary>
    /// Until BeginDisplay sets this, Now minus it is hugely negative and stays below the initial
    /// delay, even after a touch has cleared _isTouchActive.
    /// </summary>
    private double _initTime = double.MaxValue;

    private double Now => App.Clock.RealTime;

    /// <summary>Starts the automatic turning of pages, if it is enabled.</summary>
    public void BeginDisplay()
    {
        _isTouchActive = false;
        _initTime = Now;
    }

    void IPointerDown.OnPointerDown(PointerEvent e) => Touch(true);

    void IPointerUp.OnPointerUp(PointerEvent e) => Touch(false);

    bool IDrag.Fits(PointerEvent e) => MathF.Abs(e.Position.X - e.PressPosition.X) >= MathF.Abs(e.Position.Y - e.PressPosition.Y);

    void IDrag.OnDragBegin(PointerEvent e) => Touch(true);

    /// <summary>A swipe turns only one page, however long it is.</summary>
    void IDrag.OnDrag(PointerEvent e)
    {
        float way = e.Position.X - e.PressPosition.X;
        // A drag during a turn isn't marked as a swipe, so it can still turn a page once that turn
        // ends. With a threshold of 90, moving 90 does nothing and 91 turns.
        if (_isTurning || _isSwiped || MathF.Abs(way) <= SwipeThreshold)
        {
            return;
        }

        _isSwiped = true;
        if (way > 0)
        {
            ReverseCarousel();
        }
        else
        {
            AdvanceCarousel(false);
        }
    }

    void IDrag.OnDragEnd(PointerEvent e) => Touch(false);

    protected override void Update()
    {
        if (DoAutoRotation && !_isTurning && !_isTouchActive && !_isSwiped
            && Now - _initTime >= AutoRotationInitialDelay && Now - _lastTouch > AutoRotationDelay && Now - _lastRotation > AutoRotationSpeed)
        {
            _lastRotation = Now;
            AdvanceCarousel(true);
        }
    }

    private void Touch(bool isDown)
    {
        _isSwiped = false;
        _isTouchActive = isDown;
        _lastTouch = Now;
    }
}

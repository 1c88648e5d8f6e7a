/*
 * Moves the row by drags and animations, and redraws it. Both change _itemIndex and
 * _itemIndexOffset, whose sum is the position in items, and then call Render, which wraps the
 * index and places one item between each two neighbouring markers. Lifting the finger starts an
 * animation to a whole position, which Update advances through Step.
 */
using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

public sealed partial class CarouselScroller : IDrag
{
    private const double RestSeconds = 0.06;

    /// <summary>Smallest movement in the last frame of a drag that counts as a flick, in canvas units.</summary>
    private const float SmallestFlick = 3;

    private int? _dragPointerId;
    private float _lastStep;
    private double _lastStepTime;
    private bool _isAnimating;
    private float _animFromIndex;
    private float _animToIndex;
    private float _animTime;

    bool IDrag.Fits(PointerEvent e) => MathF.Abs(e.Position.X - e.PressPosition.X) >= MathF.Abs(e.Position.Y - e.PressPosition.Y);

    void IDrag.OnDragBegin(PointerEvent e)
    {
        // A second finger is ignored while the first one drags. A refused drag leaves the id
        // unset, so its later events do nothing.
        if (_dragPointerId is null && Delegate?.GetItemCount() > 1)
        {
            // Touching the row stops its animation.
            _dragPointerId = e.PointerId;
            _isAnimating = false;
            _lastStep = 0;
            OnDragBegin?.Invoke();
        }
    }

    void IDrag.OnDrag(PointerEvent e)
    {
        if (_dragPointerId == e.PointerId)
        {
            _lastStep = e.Delta.X / ScrollSpeed;
            _lastStepTime = App.Clock.RealTime;
            _itemIndexOffset -= _lastStep;
            Render();
        }
    }

    void IDrag.OnDragEnd(PointerEvent e)
    {
        if (_dragPointerId == e.PointerId)
        {
            _dragPointerId = null;
            // There is no flick if the finger rested before it was lifted.
            float thrown = App.Clock.RealTime - _lastStepTime < RestSeconds ? _lastStep : 0;
            // The throw is in items and runs against the finger: with the defaults, a last
            // movement of 40 units is 0.1 items, and 0.1 * 20 aims 2 items further back.
            Animate(TurnsOneByOne ? NextFrom(Position, -thrown) : Nearest(Position - thrown * AnimFlingSpeed));
            OnDragEnd?.Invoke();
        }
    }

    protected override void Update()
    {
        if (_isAnimating)
        {
            Step(App.Clock.DeltaTime);
        }
    }

    protected override void OnDisable()
    {
        // Listeners still get an OnDragEnd for the drag that was cut off, and later events of that
        // finger no longer match the id.
        if (_dragPointerId is not null)
        {
            _dragPointerId = null;
            OnDragEnd?.Invoke();
        }
    }

    /// <summary>Returns the nearest item, or after a flick the next item in its direction.</summary>
    private float NextFrom(float position, float flick)
    {
        // The flick is in items, so it is turned back into canvas units: 0.01 * 400 = 4 counts,
        // 0.005 * 400 = 2 doesn't.
        int way = MathF.Abs(flick * ScrollSpeed) > SmallestFlick ? MathF.Sign(flick) : 0;
        int nearest = Nearest(position);
        // From 2.3 a forward flick gives 3 and a backward one 2. From 2.6 forward also gives 3, as
        // the nearest item already lies that way.
        return way * (position - nearest) > 0 ? nearest + way : nearest;
    }

    /// <summary>
    /// The target may be negative or past the last item. Wrapping it here could send the row the
    /// long way round; Render wraps only the index it shows.
    /// </summary>
    private void Animate(float to)
    {
        (_isAnimating, _animFromIndex, _animToIndex, _animTime) = (true, Position, to, 0);
        Step(0);
    }

    private void Step(float seconds)
    {
        _animTime += seconds;
        if (_animTime >= AnimDuration)
        {
            _isAnimating = false;
            (_itemIndex, _itemIndexOffset) = ((int)_animToIndex, 0);
        }
        else
        {
            float part = _animTime / AnimDuration;
            float place = _animFromIndex + (_animToIndex - _animFromIndex) * Math.Clamp(AnimCurve.At(part), 0, 1);
            _itemIndex = (int)place;
            _itemIndexOffset = place - _itemIndex;
        }

        Render();
    }

    private void Render()
    {
        if (Delegate?.GetItemCount() is not > 0)
        {
            return;
        }

        int whole = (int)_itemIndexOffset;
        _itemIndex = FixIndex(_itemIndex + whole);
        _itemIndexOffset -= whole;
        int first = (int)MathF.Floor(Position);
        // Offset 0 gives t = 1, which puts item k on marker k + 1; as the position grows, t falls
        // and the item slides towards marker k. Offset -0.3 counts as 0.7 past the item before, so
        // t = 0.3.
        float t = 1 - (_itemIndexOffset < 0 ? _itemIndexOffset + 1 : _itemIndexOffset);
        for (int k = 0; k < ItemPlacementMarkers.Count - 1; k++)
        {
            int index = FixIndex(first + k);
            // With fewer items than places, an index comes up several times in one pass, so each
            // index has a list and TakeActive removes what it hands out.
            var item = TakeActive(index) ?? Delegate.GetItem(this, index);
            item.ItemIndex = index;
            Place(item, ItemPlacementMarkers[k], ItemPlacementMarkers[k + 1], t);
            int half = ItemPlacementMarkers.Count / 2;
            item.SceneObject.SiblingIndex = Math.Max(0, half - Math.Abs(half - Nearest(t + k)));
            Add(_tempActiveItems, index, item);
        }

        foreach (var item in _lastActiveItems.Values.SelectMany(items => items).ToList())
        {
            RecycleItem(item);
        }

        _lastActiveItems.Clear();
        (_lastActiveItems, _tempActiveItems) = (_tempActiveItems, _lastActiveItems);
        // RecycleItem only makes items transparent. Deactivating the pool last lets items recycled
        // by Reload be reused above without being switched off and on.
        foreach (var item in _pooledItems.Values.SelectMany(items => items))
        {
            item.SceneObject.SetActive(false);
        }

        OnScrolled?.Invoke();
    }

    private CarouselScrollerItem? TakeActive(int index)
    {
        if (!_lastActiveItems.TryGetValue(index, out var items) || items.Count == 0)
        {
            return null;
        }

        var item = items[0];
        items.RemoveAt(0);
        return item;
    }

    private static void Place(CarouselScrollerItem item, PlacementMarker a, PlacementMarker b, float t)
    {
        item.RectT.AnchoredPosition = Vector2.Lerp(a.Marker.AnchoredPosition, b.Marker.AnchoredPosition, Math.Clamp(a.PositionCurve.At(t), 0, 1));
        item.RectT.LocalScale = Vector3.Lerp(a.Marker.LocalScale, b.Marker.LocalScale, Math.Clamp(a.ScaleCurve.At(t), 0, 1));
        item.CanvasGroup.Alpha = float.Lerp(a.CanvasGroup.Alpha, b.CanvasGroup.Alpha, Math.Clamp(a.AlphaCurve.At(t), 0, 1));
        item.SceneObject.SetActive(item.CanvasGroup.Alpha > 0);
    }
}

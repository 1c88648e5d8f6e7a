using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>An element that a tutorial has highlighted, with the data to restore it.</summary>
public sealed class UXScriptHighlightedItem
{
    private readonly int _originalSiblingIndex;
    private readonly (Vector2 Position, Vector2 Size, Vector3 Scale, Vector3 Angles) _place;
    private readonly List<SortingOverride> _promoted = [];
    private readonly List<(SceneObject Node, bool WasActive)> _toggled = [];
    private SceneObject? _clone;

    /// <param name="stage">The parent to move the element to, while a copy takes its original place. Null to leave it where it is.</param>
    public UXScriptHighlightedItem(UXHighlightableElement element, SceneObject? stage)
    {
        HighlightedElement = element;
        HighlightedGO = element.SceneObject;
        OriginalParent = HighlightedGO.Parent;
        _originalSiblingIndex = HighlightedGO.SiblingIndex;
        var transform = HighlightedGO.Transform;
        _place = (transform.AnchoredPosition, transform.SizeDelta, transform.LocalScale, transform.LocalAngles);
        Promote(element);
        if (stage is not null && OriginalParent is not null)
        {
            _clone = HighlightedGO.Clone(OriginalParent, prepare: RemoveMarks);
            HighlightedGO.SetParent(stage, keepWorldPlace: true);
            _clone.SiblingIndex = _originalSiblingIndex;
        }

        foreach (var gesture in HighlightedGO.GetComponentsInChildren<TutorialGesture>().ToList())
        {
            gesture.SceneObject.SetActive(false);
        }
    }

    public SceneObject HighlightedGO { get; }

    public UXHighlightableElement HighlightedElement { get; }

    public SceneObject? OriginalParent { get; }

    /// <summary>True if the element has been destroyed or hidden.</summary>
    public bool IsGone => !HighlightedGO.Exists()
        || !HighlightedGO.ActiveInHierarchy
        || (_clone is not null && !(_clone.Exists() && _clone.ActiveInHierarchy));

    /// <summary>Restores everything that still exists.</summary>
    public void Restore()
    {
        if (_clone is not null && HighlightedGO.Exists())
        {
            if (_clone.Exists())
            {
                PutBack();
            }
            else
            {
                // The element's screen has been destroyed, so the element would stay above all other screens.
                HighlightedGO.Destroy();
            }
        }

        foreach (var promoted in _promoted.Where(promoted => promoted.Exists()))
        {
            promoted.SceneObject.Destroy(promoted);
        }

        foreach (var (node, wasActive) in _toggled.Where(toggled => toggled.Node.Exists()))
        {
            node.SetActive(wasActive);
        }
    }

    private void PutBack()
    {
        _clone!.Destroy();
        HighlightedGO.SetParent(OriginalParent);
        HighlightedGO.SiblingIndex = _originalSiblingIndex;
        var transform = HighlightedGO.Transform;
        (transform.AnchoredPosition, transform.SizeDelta, transform.LocalScale, transform.LocalAngles) = _place;
    }

    private void Promote(UXHighlightableElement element)
    {
        foreach (var canvas in element.Canvases.Where(canvas => canvas.GetComponent<SortingOverride>() is null))
        {
            _promoted.Add(canvas.AddComponent<SortingOverride>());
        }

        foreach (var node in element.ToggledHighlightObjects)
        {
            _toggled.Add((node, node.ActiveSelf));
            node.SetActive(true);
        }
    }

    /// <summary>Tutorials must not find the copy instead of the original.</summary>
    private static void RemoveMarks(SceneObject copy)
    {
        foreach (var mark in copy.GetComponentsInChildren<UXHighlightableElement>(includeInactive: true).ToList())
        {
            mark.SceneObject.Destroy(mark);
        }
    }
}

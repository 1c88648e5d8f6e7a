using SkiaSharp;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Marks an object with all its children as something that tutorials can point at by name.</summary>
public sealed class UXHighlightableElement : Component
{
    public string HighlightKey = "";
    public bool RegisterOnStart = true;
    public bool RegisterOnDestroy = true;
    public bool RegisterOnEnable = true;
    public bool RegisterOnDisable = true;

    /// <summary>Whether a second element with the same name is an error.</summary>
    public bool DupeIsError = true;

    /// <summary>Objects to draw above everything else while a tutorial points at this element.</summary>
    public List<SceneObject> Canvases = [];

    /// <summary>Objects that are only visible while a tutorial points at this element.</summary>
    public List<SceneObject> ToggledHighlightObjects = [];

    /// <summary>Whether the spotlight around the element blocks touches on it.</summary>
    public bool RaycastSpotlight = true;

    public SKColor SpotlightEdgeColor = new(0, 0, 0, 128);

    public bool IsRegistered { get; private set; }

    /// <summary>Assigned by the registry each time the element is registered.</summary>
    public string UniqueID { get; set; } = "";

    /// <summary>True while the element waits for the interface before it can be registered.</summary>
    public bool RegisterNeeded { get; private set; }

    public void Register()
    {
        if (!IsRegistered)
        {
            IsRegistered = true;
            ServiceLocator.UI.RegisterHighlightableElement(this);
        }
    }

    public void UnRegister()
    {
        if (IsRegistered)
        {
            IsRegistered = false;
            if (GameApp.CurrentOrNull is not null)
            {
                ServiceLocator.UI.UnregisterHighlightableElement(this);
            }
        }
    }

    protected override void Awake() => RegisterWhenPossible(RegisterOnStart);

    protected override void OnEnable() => RegisterWhenPossible(RegisterOnEnable);

    protected override void Update()
    {
        if (RegisterNeeded)
        {
            RegisterWhenPossible(true);
        }
    }

    protected override void OnDisable()
    {
        if (RegisterOnDisable)
        {
            UnRegister();
        }
    }

    protected override void OnDestroy()
    {
        if (RegisterOnDestroy)
        {
            UnRegister();
        }
    }

    private void RegisterWhenPossible(bool isWanted)
    {
        RegisterNeeded = isWanted && (GameApp.CurrentOrNull is null || !ServiceLocator.UI.HasScreen);
        if (isWanted && !RegisterNeeded)
        {
            Register();
        }
    }
}

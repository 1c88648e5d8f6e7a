using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// Where the frame of a dialog has purses: that of the gems, unless the dialog says for which resource one is. Those of the screen below, which
/// would shine through, hide meanwhile.
/// </summary>
public sealed class PursePlace : Component
{
    private const float FadeSeconds = 0.15f;

    private readonly List<CanvasGroup> _hidden = [];

    protected override void Start()
    {
        foreach (var purse in SceneObject.GetComponentsInChildren<ResourceWidget>())
        {
            if (purse.ResourceEtid == 0 && GameApp.CurrentOrNull is not null)
            {
                purse.Init(KnownETs.Gems);
            }

            _hidden.AddRange(ResourceWidgets.Current?.Below(purse).Select(below => below.SceneObject.GetOrAddComponent<CanvasGroup>()).Where(group => group.Alpha > 0) ?? []);
        }

        _hidden.ForEach(group => group.Alpha = 0);
    }

    protected override void OnDestroy() => _hidden.ForEach(group => group.Live()?.FadeTo(1, FadeSeconds));
}

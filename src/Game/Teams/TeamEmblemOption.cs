/*
 * Shows one emblem in the selection and passes its name to the callback from the latest setup when
 * clicked.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>An emblem in the selection.</summary>
public sealed class TeamEmblemOption : Component
{
    public TeamEmblem Emblem = null!;
    public SceneObject SelectedState = null!;

    private string _emblem = "";
    private Action<string>? _choose;

    public void Setup(string emblem, bool isChosen, Action<string> choose)
    {
        // A repeated setup may only change the selection mark, so the picture is loaded again only
        // for a different emblem.
        if (_emblem != emblem)
        {
            Emblem.LoadEmblem(1, emblem).WrapErrors();
        }

        (_emblem, _choose) = (emblem, choose);
        SelectedState.SetActive(isChosen);
    }

    private void OnClick() => _choose?.Invoke(_emblem);
}

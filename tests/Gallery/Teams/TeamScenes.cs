/*
 * Walks through the team dialog in its different states. Each scene describes a situation as a
 * SampleTeam and a path as a list of steps, and Open connects the services, opens the dialog and
 * plays the steps. A step is the name of an element to tap or a number of seconds to wait, so a
 * wait follows a tap to let the next view appear. Door is the exception: it shows only the way in
 * from the lobby.
 */
using Studio.Game;

namespace Studio.Gallery;

/// <summary>Teams, from searching for one to leading one.</summary>
public static class TeamScenes
{
    public static Task Chat() => Open(new());

    /// <summary>Earlier messages: news about the team, the player's own request, and who has helped.</summary>
    public static async Task ChatEarlier()
    {
        await Chat();
        await Touch.Drag("Lines", 0, -700);
        await Touch.Wait(0.5);
    }

    public static Task ChatEmpty() => Open(new() { IsTalking = false });

    public static Task ChatLoading() => Open(new() { HasLine = false });

    /// <summary>
    /// The same start as ChatLoading, left alone for nine more seconds, so the chat has time to
    /// give up on a socket that never opens.
    /// </summary>
    public static async Task ChatOffline()
    {
        await ChatLoading();
        await Touch.Wait(9);
    }

    public static Task Members() => Open(new() { Name = "The Most Excellent Order of Dice" }, "TeamTab, 0.6");

    public static Task MembersLoading() => Open(new() { IsSlow = true }, "TeamTab, 0.6");

    public static Task Waiting() => Open(new(), "RequestsTab, 0.6, AcceptButton, 0.4");

    /// <summary>
    /// The connection is cut only after the start, so the list of applicants is there and accepting
    /// one fails.
    /// </summary>
    public static Task WaitingFailed() => Open(new() { IsCut = true }, "RequestsTab, 0.6, AcceptButton, 1");

    public static Task WaitingEmpty() => Open(new() { Waiting = 0 }, "RequestsTab, 0.6");

    public static Task Search() => Open(new() { Role = -1 });

    public static Task SearchEmpty() => Open(new() { Role = -1, Teams = 0 });

    public static Task SearchLoading() => Open(new() { Role = -1, IsSlow = true });

    /// <summary>
    /// Only a wait: the search starts with the dialog, and its failure takes a few seconds to show.
    /// </summary>
    public static Task SearchFailed() => Open(new() { Role = -1, IsCut = true }, "5");

    /// <summary>
    /// With a single team in the results there is only one row to tap.
    /// </summary>
    public static Task Info() => Open(new() { Role = -1, Teams = 1 }, "TeamName, 0.6");

    /// <summary>
    /// The default Role of 2 makes the player the leader, which Edit needs too.
    /// </summary>
    public static Task InfoOfLeader() => Open(new(), "TeamTab, 0.6, InfoButton, 0.6");

    public static Task Found() => Open(new() { Role = -1 }, "CreateButton, 0.6, SaveButton, 0.4");

    public static Task Edit() => Open(new(), "TeamTab, 0.6, InfoButton, 0.6, EditButton, 0.8");

    public static Task Emblems() => Open(new() { Role = -1 }, "CreateButton, 0.6, EmblemButton, 0.6");

    public static Task Member() => Open(new(), "TeamTab, 0.6, ScreenName, 0.6");

    public static Task Event() => Open(new() { Event = new() }, "EventsTab, 0.8");

    public static Task EventShare() => Open(new() { Event = new() { LeastPoints = 52_600 } }, "EventsTab, 0.8");

    public static Task EventTeams() => Open(new() { Event = new() }, "EventsTab, 0.6, InterTeamTab, 0.6");

    public static Task EventEmpty() => Open(new() { Event = new() { Players = 0 } }, "EventsTab, 0.8");

    public static Task EventLoading() => Open(new() { Event = new(), IsSlow = true }, "EventsTab, 0.8");

    public static Task EventFailed() => Open(new() { Event = new(), IsCut = true }, "EventsTab, 5");

    /// <summary>
    /// A positive BeginsIn puts the start ahead of now; the negative one in EventWon puts it so far
    /// back that the event is over.
    /// </summary>
    public static Task EventSoon() => Open(new() { Event = new() { BeginsIn = 90_000 } }, "EventsTab, 0.8");

    /// <summary>
    /// No tab is tapped here: the result is expected to come up by itself.
    /// </summary>
    public static Task EventWon() => Open(new() { Event = new() { BeginsIn = -700_000 } }, "1.5");

    /// <summary>The team's button in the feature bar.</summary>
    public static async Task Door()
    {
        await new SampleTeam().Enter();
        // Added before the lobby opens in Deals, so that the bar is there when the lobby is built.
        SampleGame.AddFeatureBar();
        await LobbyScenes.Deals();
    }

    private static async Task Open(SampleTeam team, string steps = "")
    {
        // The services must be connected before the dialog opens, as it shows the team they
        // deliver. The opening isn't awaited, hence the second of waiting before the first step
        // looks for its element.
        await team.Enter();
        await Touch.Wait(0.5);
        SampleGame.OverLobby(() => TeamDialog.Display().WrapErrors());
        await Touch.Wait(1);
        await Touch.Play(steps);
    }
}

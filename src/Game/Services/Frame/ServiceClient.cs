using System.Security.Cryptography;
using System.Text;

namespace Studio.Game;

/// <summary>
/// Posts commands to one service: the action stands in the address, who asks and the arguments in a JSON body. Failures are replies
/// without success.
/// </summary>
/// <param name="path">The service's name on the services' host.</param>
/// <param name="sender">Who asks; it begins each body.</param>
/// <param name="isSigned">The service wants the body signed.</param>
/// <param name="host">Where the service answers, if not with the others.</param>
/// <param name="outlivesRestart">Who asks goes on also when the game starts anew meanwhile, as a save on its way does.</param>
public sealed class ServiceClient(
    string path, IEnumerable<KeyValuePair<string, object?>> sender, bool isSigned = false, string? host = null, bool outlivesRestart = false)
{
    /// <summary>The platform whose builds the services know this game as.</summary>
    public const string Platform = "Android";

    /// <summary>Answers as if there were no connection, until the start has told who asks.</summary>
    public static readonly ServiceClient None = new("", []);

    private static readonly Logger _log = Logger.For<ServiceClient>();

    /// <summary>The signature of a body.</summary>
    public static string HashBody(string body) =>
        Convert.ToHexString(MD5.HashData(Encoding.ASCII.GetBytes(body + ":" + Environment.Current.NextTurnSessionId)));

    public async Task<TReply> Post<TReply>(ServiceCommand<TReply> command) where TReply : ServiceReply, new()
    {
        if (this == None)
        {
            return new TReply { ErrorCode = ServiceErrorCodes.RequestTimedOutErrorCode };
        }

        var arguments = new Dictionary<string, object?>(sender);
        foreach (var (key, value) in command.Arguments)
        {
            arguments[key] = value;
        }

        // An answer that outlives a restart says nothing of who plays then.
        var accounts = ServiceLocator.UserAccountManager;
        string body = Json.Write(arguments);
        var request = ServiceLocator.Requests.Post(
            host is null ? GameConstants.ServiceUrl(path) : StringUtils.UriCombine(host, path),
            body,
            command.Query.Prepend(new("Action", command.ActionName)),
            cacheBust: true,
            headers: isSigned ? [new("Session-Id", HashBody(body))] : null,
            retry: true);
        var answer = await (outlivesRestart ? request : request.UntilRestart());
        var reply = answer.Success ? Read(command, answer.RawText) : new TReply { ErrorCode = ServiceErrorCodes.RequestTimedOutErrorCode };
        if (reply.ErrorCode == ServiceErrorCodes.InvalidUserSessionToken && sender.Any())
        {
            accounts.OnSessionEnded();
        }

        return reply;
    }

    private static TReply Read<TReply>(ServiceCommand<TReply> command, string? text) where TReply : ServiceReply, new()
    {
        if (Json.ReadObject(text, GameApp.Current.AnswerKeys) is { } json)
        {
            var reply = new TReply { Successful = json.SafeGetBool("Successful"), ErrorCode = json.SafeGetInt("ErrorCode", ServiceErrorCodes.UnknownErrorCode) };
            try
            {
                command.Read?.Invoke(reply, json);
                return reply;
            }
            catch (FormatException e)
            {
                _log.Error($"The answer to {command.ActionName} lacks something: {e.Message}");
            }
        }
        else
        {
            _log.Error($"The answer to {command.ActionName} is no JSON object");
        }

        return new TReply { ErrorCode = ServiceErrorCodes.ResponseParseError };
    }
}

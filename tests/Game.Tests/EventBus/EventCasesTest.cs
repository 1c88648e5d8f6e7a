using Google.Protobuf.Reflection;

namespace Studio.Game.Tests;

public class EventCasesTest
{
    /// <summary>Listeners register for a case number, so it must be the one of the field that contains the event.</summary>
    [Theory]
    [InlineData(typeof(IModelEvent))]
    [InlineData(typeof(IViewEvent))]
    public void Every_event_type_uses_the_case_number_of_its_message_field(Type kind)
    {
        var events = typeof(Player).Assembly.GetTypes().Where(type => type.IsClass && type.IsAssignableTo(kind)).ToList();
        var envelope = kind == typeof(IModelEvent) ? ModelEvent.Descriptor : ViewEvent.Descriptor;
        Assert.NotEmpty(events);
        Assert.Equal(events, events.Select(type => Field(type).MessageType.ClrType));

        FieldDescriptor Field(Type type) => envelope.FindFieldByNumber((int)type.GetProperty("Case")!.GetValue(null)!);
    }
}

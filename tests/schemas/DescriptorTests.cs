using Google.Protobuf.Reflection;

/// <summary>What the local service and the envelope rely on in every schema, checked over all of them.</summary>
public class DescriptorTests
{
    private static readonly List<FileDescriptor> Files =
    [
        .. typeof(LibraryResponse.LibraryResponseReflection).Assembly.GetTypes()
            .Where(type => type.Name.EndsWith("Reflection", StringComparison.Ordinal))
            .Select(type => (FileDescriptor)type.GetProperty("Descriptor")!.GetValue(null)!),
    ];

    private static IEnumerable<MessageDescriptor> Messages => Files.SelectMany(file => file.MessageTypes);

    [Fact]
    public void A_message_class_has_the_name_that_travels_in_the_envelope() =>
        Assert.All(Messages, message => Assert.Equal(message.FullName, message.ClrType.FullName));

    [Fact]
    public void Every_operation_has_a_route_of_its_own()
    {
        var operations = Files.SelectMany(file => file.Services).SelectMany(service => service.Methods).ToList();

        Assert.NotEmpty(operations);
        // Routes are made of the package and the operation; the service's own name is no part of them.
        Assert.All(operations, operation => Assert.Matches(@"^[A-Z]\w+ServiceProtoLayer\.[A-Z]\w+\.V\d$", operation.File.Package));
        Assert.Distinct(operations.Select(operation => $"{operation.File.Package}/{operation.Name}"));
    }

    [Fact]
    public void Every_kind_of_activity_opens_its_content_with_the_same_fields()
    {
        var contents = Messages.Where(message => message.Name.EndsWith("ContentResponse", StringComparison.Ordinal) && message.Fields.InDeclarationOrder().Count > 0).ToList();

        Assert.NotEmpty(contents);
        Assert.All(contents, content => Assert.Equal(
            ["1 activity_id", "2 activity_type", "3 version", "4 activity_scoring", "5 videos", "6 environment"],
            content.Fields.InFieldNumberOrder().Take(6).Select(field => $"{field.FieldNumber} {field.Name}")));
    }
}

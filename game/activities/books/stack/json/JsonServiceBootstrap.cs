using Zerin.JsonServices.V1.Interfaces;
using Zerin.TorvikIoc.Core.V1.Interfaces;

namespace Zerin.JsonServices.V1.Core;

public sealed class JsonServiceBootstrap : IBootstrap
{
    public void SetupBindings(IContainer container) => container.Bind<IJsonService>().To<JsonService>().AsSingleton();
}

find_package(Protobuf REQUIRED)

# Generates the classes without compiling them, for editors.
add_custom_target(schemas)

# add_schemas(path)
#
# Adds to the folder's library the classes that the protobuf compiler makes from all src/path/*.proto. They
# are included like the folder's own headers: src/messages/events.proto is "messages/events.pb.h".
function(add_schemas path)
    string(REPLACE "/" "_" name ${path})
    set(generated "${CMAKE_BINARY_DIR}/generated")
    file(MAKE_DIRECTORY "${generated}")
    file(GLOB schemas CONFIGURE_DEPENDS "${CMAKE_SOURCE_DIR}/src/${path}/*.proto")
    foreach(schema IN LISTS schemas)
        cmake_path(GET schema STEM stem)
        set(classes "${generated}/${path}/${stem}.pb.cc" "${generated}/${path}/${stem}.pb.h")
        add_custom_command(
            OUTPUT ${classes}
            COMMAND protobuf::protoc "--proto_path=${CMAKE_SOURCE_DIR}/src" "--cpp_out=${generated}" "${schema}"
            DEPENDS "${schema}"
            COMMENT "Generating ${path}/${stem}.pb.h"
            VERBATIM)
        # Not our code: no warnings, and none of the checks that double the time to compile it.
        set_source_files_properties(${classes} PROPERTIES COMPILE_OPTIONS "-w;-fno-sanitize=undefined")
        target_sources(${name} PRIVATE ${classes})
        list(APPEND all_classes ${classes})
    endforeach()
    add_custom_target(${name}_schemas DEPENDS ${all_classes})
    add_dependencies(schemas ${name}_schemas)
    target_include_directories(${name} SYSTEM PUBLIC "${generated}")
    target_link_libraries(${name} PUBLIC protobuf::libprotobuf)
endfunction()
